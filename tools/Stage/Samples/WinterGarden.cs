/*
 * Shows the room 1004_winter-garden and leaves all else to FurnishedRoom.
 */
namespace Stage.Samples;

public sealed class WinterGarden() : FurnishedRoom("1004_winter-garden");
