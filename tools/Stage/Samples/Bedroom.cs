/*
 * Shows the room of folder 1003_bedroom; FurnishedRoom does the work.
 */
namespace Stage.Samples;

public sealed class Bedroom() : FurnishedRoom("1003_bedroom");
