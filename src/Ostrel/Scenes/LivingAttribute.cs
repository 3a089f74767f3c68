namespace Ostrel.Scenes;

/// <summary>Marks members that give living objects or null, never a destroyed one: what comes from them may be compared with null at once.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public sealed class LivingAttribute : Attribute;
