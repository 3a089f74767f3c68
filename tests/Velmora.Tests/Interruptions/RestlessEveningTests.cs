namespace Velmora.Tests.Interruptions;

public sealed class RestlessEveningTests
{
    /// <summary>Something always answers, nothing empty stays, and nothing is paid without being given.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(298)]
    [InlineData(417)]
    [InlineData(2250)]
    public void WhateverComesWhileAWindowIsOpenThePlayerGetsOn(int seed)
    {
        using var evening = new RestlessEvening(seed);
        evening.Play(12);
        Assert.True(evening.Faults.Count == 0, string.Join('\n', evening.Story));
    }
}
