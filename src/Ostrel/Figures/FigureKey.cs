/*
 * Pairs a pose with its time in seconds; FigureAnimation blends neighbouring keys.
 */
namespace Ostrel.Figures;

internal readonly record struct FigureKey(float Time, FigurePose Pose);
