namespace Engine;

/// <summary>Moves all tweens and animators on in each frame.</summary>
internal sealed class AnimationSystem : HostSystem
{
    private static readonly List<Animator?> _running = [];

    public static void Join(Animator animator) => _running.Add(animator);

    public static void Leave(Animator animator)
    {
        var place = _running.IndexOf(animator);
        // Animate() may be going through the list now. It closes the gap in the next frame.
        if (place >= 0) _running[place] = null;
    }

    public override void AfterUpdates() => Tween.Pass();

    public override void Animate()
    {
        var count = 0;
        for (var i = 0; i < _running.Count; i++)
        {
            if (_running[i] is { } animator) _running[count++] = animator;
        }
        _running.RemoveRange(count, _running.Count - count);
        for (var i = 0; i < count; i++)
        {
            if (_running[i] is { } animator) Guard.Call(static animator => animator.Step(), animator);
        }
        for (var i = 0; i < count; i++) _running[i]?.SendEvents();
    }

    public override void End()
    {
        _running.Clear();
        Tween.Clear();
    }
}
