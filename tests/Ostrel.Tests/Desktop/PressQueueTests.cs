using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

public sealed class PressQueueTests
{
    /// <summary>"d" and "u" are what is heard of the button, a space is a frame. A release alone is a press that was over at once.</summary>
    [Theory]
    [InlineData("d u  ", "DU.")]
    [InlineData("d   u ", "DDDU")]
    [InlineData("u u u     ", "DUDUDU.")]
    [InlineData("uu    ", "DUDU")]
    [InlineData("d d  u ", "DUDU")]
    public void EveryPressIsSeen(string heard, string seen)
    {
        var presses = new PressQueue();
        bool wasDown = false;
        string frames = "";
        foreach (char step in heard)
        {
            if (step != ' ')
            {
                presses.Note(step == 'd');
                continue;
            }

            frames += presses.IsDown ? "D" : wasDown ? "U" : ".";
            wasDown = presses.IsDown;
            presses.EndFrame();
        }

        Assert.Equal(seen, frames);
    }
}
