using System.Numerics;
using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

public sealed class PressQueueTests
{
    /// <summary>
    /// "d" and "u" are what is heard of the button, a space is a frame. A release alone is a press that was over at once.
    /// The pointer moves on with each step; where it was counts for the frame that sees the button go down or up.
    /// </summary>
    [Theory]
    [InlineData("d u  ", "D0 U2 .")]
    [InlineData("d   u ", "D0 D D U4")]
    [InlineData("u u u     ", "D0 U0 D2 U2 D4 U4 .")]
    [InlineData("uu    ", "D0 U0 D1 U1")]
    [InlineData("d d  u ", "D0 U2 D2 U5")]
    [InlineData("dud    u ", "D0 U1 D2 D U7")]
    public void EveryPressIsSeen(string heard, string seen)
    {
        var presses = new PressQueue();
        bool wasDown = false;
        var frames = new List<string>();
        for (int i = 0; i < heard.Length; i++)
        {
            if (heard[i] != ' ')
            {
                presses.Note(heard[i] == 'd', new Vector2(i));
                continue;
            }

            frames.Add((presses.IsDown ? "D" : wasDown ? "U" : ".") + presses.Place?.X);
            wasDown = presses.IsDown;
            presses.EndFrame();
        }

        Assert.Equal(seen, string.Join(' ', frames));
    }
}
