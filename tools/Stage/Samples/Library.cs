/*
 * Shows the room of folder 1005_library; FurnishedRoom does the work.
 */
namespace Stage.Samples;

public sealed class Library() : FurnishedRoom("1005_library");
