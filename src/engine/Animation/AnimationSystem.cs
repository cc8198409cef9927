namespace Engine;

/// <summary>Moves all tweens and animators on in each frame.</summary>
internal sealed class AnimationSystem : HostSystem
{
    private static readonly List<Animator?> Running = [];

    public static void Join(Animator animator) => Running.Add(animator);

    public static void Leave(Animator animator)
    {
        var place = Running.IndexOf(animator);
        // Animate() may be going through the list now. It closes the gap in the next frame.
        if (place >= 0) Running[place] = null;
    }

    public override void AfterUpdates() => Tween.Pass();

    public override void Animate()
    {
        var count = 0;
        for (var i = 0; i < Running.Count; i++)
        {
            if (Running[i] is { } animator) Running[count++] = animator;
        }
        Running.RemoveRange(count, Running.Count - count);
        for (var i = 0; i < count; i++)
        {
            if (Running[i] is { } animator) Guard.Call(static animator => animator.Step(), animator);
        }
        for (var i = 0; i < count; i++) Running[i]?.SendEvents();
    }

    public override void End()
    {
        Running.Clear();
        Tween.Clear();
    }
}
