/*
 * Writes each callback of a component to a static list as "name.call" and then hands it to During.
 * Both are shared by all recorders, so a test must reset them.
 */
namespace Engine.Tests;

/// <summary>Records which callbacks are called. A test can act or fail inside any of them.</summary>
public class Recorder : SceneComponent
{
    public static List<string> Calls { get; } = [];
    public static Action<Recorder, string>? During { get; set; }

    protected override void OnFieldsSet() => Note("fields");
    protected override void OnCreated() => Note("created");
    protected override void OnEnabled() => Note("enabled");
    protected override void OnStarted() => Note("started");
    protected override void OnPhysicsStep() => Note("step");
    protected override void OnUpdate() => Note("update");
    protected override void OnLateUpdate() => Note("late");
    protected override void OnDisabled() => Note("disabled");
    protected override void OnDestroyed() => Note("destroyed");

    private void Note(string call)
    {
        // Comes before During, so the call is recorded even when During throws or destroys the
        // object.
        Calls.Add($"{Name}.{call}");
        During?.Invoke(this, call);
    }
}
