namespace Engine;

/// <summary>All systems of the engine. In each stage of the frame they are called in this order.</summary>
internal static class HostSystems
{
    public static HostSystem[] Create(HostOptions options) =>
    [
        new ContentSystem(options),
        new InputSystem(options.Input ?? new HeadlessInput()),
        new PhysicsSystem(),
        new NavigationSystem(),
        new AnimationSystem(),
        new UiSystem(),
        new SoundSystem(options.Sound),
        new DrawSystem(options.Draw),
    ];
}
