/*
 * Shows the room of folder 1006_hallway; FurnishedRoom does the work.
 */
namespace Stage.Samples;

public sealed class Hallway() : FurnishedRoom("1006_hallway");
