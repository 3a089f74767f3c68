namespace Velmora.ClientCore.Storage;

/// <summary>What development builds log when stored collections lose something; mostly that is a mistake.</summary>
internal static class StorageWarnings
{
    public const string Deletion =
        "You are deleting some of the contents of the storage, please double check if you really want to do this";

    public const string Structure =
        "You are changing some structures of the storage, please double check if you really want to do this";
}
