namespace Velmora.ClientCore.Resources;

/// <summary>A loaded asset and the game time at which it was loaded.</summary>
internal readonly record struct CacheObject(object Obj, float Time);
