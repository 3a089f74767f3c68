using Ostrel.Scenes;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Config;

namespace Velmora.Board.Contents;

/// <summary>A piece's voice. What is heard at an event stands in the table of effects and sounds; names are for silent hooks.</summary>
public sealed class ContentSound : StageletBehaviour
{
    public void Play(string clip_name)
    {
    }

    public void Play(int id)
    {
        if (TableManager.Instance.GetTableByID<TableEffectAndSound>(id) is { } row)
        {
            TessalyCommon.Instance.m_Music.PlaySound(row.Sound_ID, 0);
        }
    }
}
