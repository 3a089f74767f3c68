namespace Ostrel.Animation;

/// <summary>How a movement spreads over its time: turns 0…1 into 0…1, and may overshoot on the way.</summary>
public delegate float Ease(float share);
