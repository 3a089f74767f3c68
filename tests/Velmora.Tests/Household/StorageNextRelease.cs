using Velmora.ClientCore.Storage;

namespace Velmora.Tests.Household;

/// <summary>What only machines on the next release of the game know.</summary>
internal sealed class StorageNextRelease : StorageBase
{
    public StorageDictionary<string, int> Novelties { get; } = new();
}
