/*
 * Finds a scene's file by name, has TreeReader plan it and enters the built objects; without a
 * file or plan, nothing is entered.
 */
namespace Engine;

/// <summary>Builds the objects of a scene file.</summary>
internal static class SceneFile
{
    public const string Ending = ".scene.xml";

    private static readonly AssetKind _kind = new(typeof(SceneFile), [Ending], _ => null);

    public static void Build(string name)
    {
        if (Assets.Store?.Find(_kind, $"Scenes/{name}") is not { } file)
        {
            Log.Error($"There is no scene {name}.");
            return;
        }
        if (TreeReader.ReadScene(file) is { } plan) SceneObject.EnterScene(plan.Build());
    }
}
