using System.Runtime.CompilerServices;

namespace Noxel.Tests;

/// <summary>Also levels of a few walls follow the rules of the house.</summary>
internal static class InTheHouse
{
    [ModuleInitializer]
    public static void Begin() => Framework.Tests.HostFixture.LevelRules = HouseRules.Level;
}
