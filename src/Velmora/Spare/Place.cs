using Ostrel.Scenes;

namespace Velmora.Spare;

/// <summary>What belongs to a place in a room.</summary>
public sealed record Place(int TriggerID, Scenode? ObjFurniture, Scenode? ObjLightPiece, Scenode? ObjParticle);
