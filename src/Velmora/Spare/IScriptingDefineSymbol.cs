namespace Velmora.Spare;

/// <summary>A symbol with which the game can be built, and what it is good for.</summary>
public abstract class IScriptingDefineSymbol
{
    /// <summary>Whether builds have it.</summary>
    public bool enable { get; set; }

    public abstract string GetSybmol();

    public abstract string GetDescription();

    /// <summary>Where one reads more.</summary>
    public abstract string GetHelpLink();
}
