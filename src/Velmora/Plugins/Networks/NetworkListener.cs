namespace Velmora.Plugins.Networks;

/// <summary>Hears of all that a network's client has to tell. It is called on the game's thread.</summary>
/// <param name="what">One of the network's own events.</param>
/// <param name="detail">Such as the reason of a failure.</param>
public delegate void NetworkListener<in TEvent>(TEvent what, string detail = "");
