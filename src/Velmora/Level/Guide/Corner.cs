/*
 * Corners of a painted cell; painting visits every value, so an added one would act as
 * RightBottom.
 */
namespace Velmora.Level.Guide;

public enum Corner
{
    LeftTop = 0,
    RightTop = 1,
    LeftBottom = 2,
    RightBottom = 3,
}
