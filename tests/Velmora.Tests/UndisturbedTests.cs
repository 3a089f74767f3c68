namespace Velmora.Tests;

/// <summary>Tests that wait for real time, one after the other when all others are over.</summary>
[CollectionDefinition(nameof(UndisturbedTests), DisableParallelization = true)]
public static class UndisturbedTests;
