namespace Velmora.AppShell.Services;

/// <summary>The place for a service of items; nothing asks it anything yet.</summary>
public class TessalyItemBase;
