/*
 * Shows the room of folder 1007_bathroom; FurnishedRoom does the work.
 */
namespace Stage.Samples;

public sealed class Bathroom() : FurnishedRoom("1007_bathroom");
