/*
 * Opens the content store and installs the scene builder; End undoes both in reverse order.
 */
namespace Engine;

internal sealed class ContentSystem : HostSystem
{
    public ContentSystem(HostOptions options)
    {
        Assets.Open(options.ContentFolder);
        Scenes.Builder = SceneFile.Build;
    }

    public override void End()
    {
        Scenes.Builder = null;
        Assets.Close();
    }
}
