namespace Velmora.Net.Purchases;

/// <summary>The receipt of a purchase that the store has only listed; as JSON it goes to the server.</summary>
public sealed record Receipt(string Store, string TransactionID, string Payload);
