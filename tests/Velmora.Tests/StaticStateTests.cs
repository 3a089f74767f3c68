using System.Reflection;
using Google.Protobuf.Reflection;
using Ostrel.Hosting;
using Velmora.ClientCore.GameEvents;
using Velmora.Protocol;

namespace Velmora.Tests;

public sealed class StaticStateTests
{
    /// <summary>Games run side by side, one a thread, so a class may remember only which game runs on the thread.</summary>
    [Fact]
    public void OnlyTheRunningGameIsStatic()
    {
        var fields =
            from assembly in (Assembly[])[typeof(RunningGame).Assembly, typeof(MessageTypes).Assembly, typeof(EventManager).Assembly]
            from type in assembly.GetTypes()
            where !type.Name.Contains('<') // Where the compiler keeps lambdas.
            from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            where !field.IsInitOnly && !field.IsLiteral
            where field.FieldType != typeof(FileDescriptor) // Generated, set once.
            select field;

        var only = Assert.Single(fields);
        Assert.Equal(typeof(RunningGame), only.DeclaringType);
        Assert.True(only.IsDefined(typeof(ThreadStaticAttribute)));
    }
}
