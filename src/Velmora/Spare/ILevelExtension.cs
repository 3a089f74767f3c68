using System.Xml.Linq;
using Velmora.Board.Contents;

namespace Velmora.Spare;

/// <summary>Changes how a level works, with settings for single cells and for all of it.</summary>
public abstract class ILevelExtension : ILiveContent
{
    public LevelExtensionInfo? info { get; protected set; }

    /// <summary>Applies it to the board.</summary>
    public abstract void Setup(LevelExtensionInfo info);

    public virtual void Deserialize(XElement xml, LevelExtensionInfo info) => info.Deserialize(xml);

    public virtual void Serialize(XElement xml) => info?.Serialize(xml);
}
