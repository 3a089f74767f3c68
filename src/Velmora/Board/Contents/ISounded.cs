namespace Velmora.Board.Contents;

/// <summary>Asks for sounds by the names of moments.</summary>
public interface ISounded
{
    IEnumerable<string> GetSoundNames();
}
