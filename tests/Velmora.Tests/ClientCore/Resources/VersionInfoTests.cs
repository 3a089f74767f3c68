using Ostrel.Windowless;
using Velmora.ClientCore.Versions;

namespace Velmora.Tests.ClientCore.Resources;

public sealed class VersionInfoTests : IDisposable
{
    private const string Text =
        """{"Version":"v1_0_0","ResGroups":{"ResCommon":{"AssetBundles":{"b.ab":{"AssetBundleName":"b.ab","DependenciesBundleNames":["a.ab"],"HashString":"12","Crc":4294967295},"a.ab":{"AssetBundleName":"a.ab","DependenciesBundleNames":null,"HashString":"34","Crc":0}},"Version":null,"UpdateWholeGroup":true},"Empty":{"AssetBundles":{},"Version":"v1","UpdateWholeGroup":false}}}""";

    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AFileComesBackAsItWas()
    {
        Assert.Equal(Text, VersionInfo.TryParse(Text)!.ToJson());
        Assert.Equal(
            """{"Version":null,"ResGroups":{"A":{"AssetBundles":{"x":{"AssetBundleName":"x","DependenciesBundleNames":null,"HashString":null,"Crc":0}},"Version":null,"UpdateWholeGroup":false}}}""",
            VersionInfo.TryParse("""{"Unknown":[1],"ResGroups":{"A":{"AssetBundles":{"x":{"AssetBundleName":"x"}}}}}""")!.ToJson());
        Assert.Empty(VersionInfo.TryParse("""{"ResGroups":null}""")!.ResGroups);
        Assert.Null(VersionInfo.TryParse("<html>"));
    }

    [Theory]
    [InlineData("ResCommon", "b.ab", "b.ab", "12", null)]
    [InlineData("ResCommon", "", "", "", "GetAssetBundleHash error:ResCommon->")]
    [InlineData("Other", "b.ab", "", "", "GetAssetBundleHash error:Other->b.ab")]
    [InlineData("ResCommon", "c.ab", "", "", "GetAssetBundleHash error2:ResCommon->c.ab")]
    public void ABundleIsLookedUpByGroupAndName(string group, string name, string found, string hash, string? line)
    {
        var version = VersionInfo.TryParse(Text)!;
        Assert.Equal(found, version.GetAssetBundleByKeyAndName(group, name));
        Assert.Equal(hash, version.GetAssetBundleHash(group, name));
#if !DEBUG
        line = null; // Debug lines vanish there.
#endif
        Assert.Equal(line != null, game.Host.Lines.Exists(logged => logged.EndsWith(line ?? "?", StringComparison.Ordinal)));
    }

    [Fact]
    public void WhatIsThereAlreadyIsNotAddedAgain()
    {
        var version = VersionInfo.TryParse(Text)!;
        version.Add("ResCommon", new VersionItemInfo());
        Assert.Equal(["b.ab", "a.ab"], version.GetAssetBundlesByKey("ResCommon"));
        version.ResGroups["ResCommon"].Add("a.ab", default);
        Assert.Equal("34", version.GetAssetBundleHash("ResCommon", "a.ab"));
        Assert.Empty(version.GetAssetBundlesByKey("Other"));
    }
}
