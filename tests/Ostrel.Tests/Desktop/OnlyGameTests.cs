using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

public sealed class OnlyGameTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("only-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void ASecondStartCallsTheFirst()
    {
        using (var first = new OnlyGame(_folder))
        {
            Assert.True(first.IsFirst);
            Assert.False(first.WasCalled(0));
            using var second = new OnlyGame(_folder);
            Assert.Equal((false, true, false), (second.IsFirst, first.WasCalled(1), first.WasCalled(2)));
        }

        using var later = new OnlyGame(_folder);
        Assert.True(later.IsFirst);
    }
}
