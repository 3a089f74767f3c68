/*
 * Shows the room of folder 1002_kitchen; FurnishedRoom does the work.
 */
namespace Stage.Samples;

public sealed class Kitchen() : FurnishedRoom("1002_kitchen");
