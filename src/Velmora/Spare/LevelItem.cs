using Velmora.ClientCore.Files;

namespace Velmora.Spare;

/// <summary>A file or folder of the designers.</summary>
public sealed class LevelItem
{
    public LevelItem(string path, bool isFolder)
    {
        parent = FilePathTools.NormalizePath(path);
        name = WorldLoader.getName(parent);
        isDirectory = isFolder;
        string place = parent.Replace(WorldLoader.DesignFolder, "", StringComparison.Ordinal);
        this.path = isFolder ? place : place.Replace(name, "", StringComparison.Ordinal);
        ID = !isFolder && int.TryParse(WorldLoader.getIdFromName(name), out int id) ? id : 0;
    }

    public string name { get; set; }

    public int world { get; set; }

    public int number { get; set; }

    /// <summary>The number in the file's name; 0 when it isn't named as a design is.</summary>
    public int ID { get; set; }

    /// <summary>The full path.</summary>
    public string parent { get; set; }

    /// <summary>The folder below that of the designers.</summary>
    public string path { get; set; }

    public bool isDirectory { get; set; }

    /// <summary>What stands in the file, once it has been read.</summary>
    public string? coutent { get; set; }

    public LevelItem Clone() => (LevelItem)MemberwiseClone();

    public override string ToString() => isDirectory ? path : name;
}
