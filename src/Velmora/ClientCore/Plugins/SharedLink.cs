namespace Velmora.ClientCore.Plugins;

/// <summary>What a player shows his friends.</summary>
public sealed record SharedLink(Uri Link, string Name, string Caption, string Description, Uri Picture, string MediaSource);
