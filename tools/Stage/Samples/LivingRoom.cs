/*
 * Shows the room of folder 1001_living-room; FurnishedRoom does the work.
 */
namespace Stage.Samples;

public sealed class LivingRoom() : FurnishedRoom("1001_living-room");
