/*
 * Shows the room of folder 1008_barn; FurnishedRoom does the work.
 */
namespace Stage.Samples;

public sealed class Barn() : FurnishedRoom("1008_barn");
