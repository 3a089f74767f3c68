namespace Ostrel.Scenes;

/// <summary>Marks members that give a living object or a real null, never a destroyed one, so that patterns may test them.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public sealed class LivingAttribute : Attribute;
