namespace Velmora.Plugins.Networks.AdColony;

/// <summary>A place for ads, as it stands in a list of settings.</summary>
public sealed record AdsUnitConfig(string unitId)
{
    public AdsUnitConfig(IReadOnlyDictionary<string, object> settings)
        : this(settings.GetValueOrDefault("id")?.ToString() ?? "")
    {
    }

    public override string ToString() => $"[AdsUnitConfig unitId:{unitId}]";
}
