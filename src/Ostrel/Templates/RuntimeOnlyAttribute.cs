namespace Ostrel.Templates;

/// <summary>Marks public members that belong to the running game: templates can't write them, and copies start without them.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RuntimeOnlyAttribute : Attribute;
