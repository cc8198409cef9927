/*
 * Starts the game and searches the early services, and what is injected into them, for fields that
 * hold a single record directly. DirectRecords follows the injected objects recursively and
 * returns each such field as "Type.Field", so a failure lists them together.
 */
using System.Reflection;

namespace Noxel.Tests.Game.Start;

public class EarlyServiceTests
{
    /// <summary>Services that are configured early are made before the game's data arrive: an injected record would stay null for ever.</summary>
    [Fact]
    public void Early_services_ask_for_single_records_through_a_provider()
    {
        using var run = new GameRun();
        run.WaitForStart();
        var services = AppContext.ResolveCollection<IConfigurable>();
        Assert.NotEmpty(services);
        // Compares by identity, and is shared by the searches: services that refer to each other
        // would otherwise be followed without end.
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var wrong = services.SelectMany(service => DirectRecords(service, seen)).ToList();
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    private static IEnumerable<string> DirectRecords(object service, HashSet<object> seen)
    {
        if (!seen.Add(service)) yield break;
        // Reflection doesn't return a base class's private fields for a derived type, so each
        // level is asked for its own.
        for (var type = service.GetType(); type != null; type = type.BaseType)
        {
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly))
            {
                if (!field.IsDefined(typeof(InjectAttribute))) continue;
                if (Descriptors.Singles.Values.Contains(field.FieldType)) yield return $"{type.Name}.{field.Name}";
                else if (field.GetValue(service) is { } next)
                    foreach (var found in DirectRecords(next, seen))
                        yield return found;
            }
        }
    }
}
