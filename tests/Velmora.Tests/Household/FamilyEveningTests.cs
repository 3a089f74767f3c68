/*
 * Plays an evening of twelve steps for each seed, settles it, and fails with the whole story on
 * any fault or needless question.
 */
namespace Velmora.Tests.Household;

public sealed class FamilyEveningTests
{
    [Theory]
    [InlineData(18)]
    [InlineData(4)]
    [InlineData(42)]
    public void EverybodyHasTheGameThatIsHis(int seed)
    {
        using var evening = new FamilyEvening(seed);
        evening.Play(12);
        evening.End();
        Assert.True(evening.Faults.Count + evening.NeedlessQuestions == 0, string.Join('\n', evening.Story));
    }
}
