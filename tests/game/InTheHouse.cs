using System.Runtime.CompilerServices;

namespace Noxel.Tests;

/// <summary>Gives all tests of this project the house's rules, also those that build a level of a few walls.</summary>
internal static class InTheHouse
{
    [ModuleInitializer]
    public static void Begin() => Framework.Tests.HostFixture.LevelRules = HouseRules.Level;
}
