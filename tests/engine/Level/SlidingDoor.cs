namespace Engine.Tests.Level;

/// <summary>A door that begins to open when something touches its trigger. Agents can pass only when it stands open.</summary>
public sealed class SlidingDoor : SceneComponent
{
    public NavLink Way { get; set; } = null!;
    public NavObstacle Leaf { get; set; } = null!;

    protected override void OnStarted() => Way.Passable = false;

    protected override void OnTriggerStay(Collider other) => Object.Get<Animator>()!.SetBool("Open", true);

    /// <summary>Called by the end of the opening animation.</summary>
    public void OnOpened()
    {
        Way.Passable = true;
        Leaf.Enabled = false;
    }
}
