using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

public sealed class OnlyGameTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("only-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task ASecondStartCallsTheFirst()
    {
        var cancel = TestContext.Current.CancellationToken;
        using var first = OnlyGame.TryBecome(_folder)!;
        var second = Task.Run(() => OnlyGame.TryBecome(_folder, patience: 60), cancel);
        for (int look = 1; !first.WasCalled(look); look++)
        {
            await Task.Delay(10, cancel);
        }

        Assert.Null(await second);
    }

    [Fact]
    public void AGameThatEndsOrHangsIsNotInTheWay()
    {
        using var hanging = OnlyGame.TryBecome(_folder)!;
        using (var second = OnlyGame.TryBecome(_folder, patience: .2)!)
        {
            Assert.False(second.WasCalled(10));
        }

        hanging.Dispose();
        using var third = OnlyGame.TryBecome(_folder);
        Assert.NotNull(third);
    }
}
