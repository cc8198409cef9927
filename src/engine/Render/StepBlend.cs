namespace Engine;

/// <summary>
/// Interpolation of physics steps. Bodies and walkers move once in each step, but pictures are drawn more often. So each of
/// them, with everything below it, is drawn between the places that it had after the last two steps.
/// </summary>
internal sealed class StepBlend
{
    // In metres. Nothing runs this far in one step: the game has put the object elsewhere, so don't show it on the way.
    private const float Jump = 0.5f;

    private readonly List<Walker> _walkers = [];
    private int _treeVersion = -1;

    private sealed class Walker(Transform transform)
    {
        public readonly Transform Transform = transform;
        public Vector3 Before = transform.Position, Now = transform.Position, Shift;
    }

    /// <summary>Called before the frame's physics steps. An object that has moved since the last step was moved by other code, and needs no blending.</summary>
    public void BeginFrame()
    {
        foreach (var walker in _walkers)
        {
            if (walker.Transform.Alive && walker.Transform.Position != walker.Now) walker.Before = walker.Now = walker.Transform.Position;
        }
    }

    /// <summary>Called after each physics step: notes where it has moved the bodies and walkers.</summary>
    public void Step()
    {
        if (_treeVersion != PhysicsSystem.TreeVersion) FindWalkers();
        foreach (var walker in _walkers)
        {
            if (!walker.Transform.Alive) continue;
            (walker.Before, walker.Now) = (walker.Now, walker.Transform.Position);
        }
    }

    /// <summary>Called before drawing: works out how far from its true place each body and walker is drawn.</summary>
    /// <param name="share">How much of the time up to the next physics step has passed, from 0 to 1.</param>
    public void Blend(float share)
    {
        foreach (var walker in _walkers)
        {
            var way = walker.Now - walker.Before;
            // An object that has moved since the last step isn't moved by physics steps alone.
            var still = !walker.Transform.Alive || way.LengthSquared() > Jump * Jump || !Angles.Same(walker.Transform.Position, walker.Now);
            walker.Shift = still ? Vector3.Zero : way * (share - 1);
        }
    }

    public Vector3 ShiftOf(Transform transform)
    {
        for (var at = transform; at is not null; at = at.Parent)
        {
            foreach (var walker in _walkers)
            {
                if (ReferenceEquals(walker.Transform, at)) return walker.Shift;
            }
        }
        return Vector3.Zero;
    }

    private void FindWalkers()
    {
        _treeVersion = PhysicsSystem.TreeVersion;
        var known = _walkers.ToDictionary(walker => walker.Transform);
        _walkers.Clear();
        foreach (var mover in Scenes.FindAll<IMover>())
        {
            var transform = ((SceneComponent)mover).Transform;
            _walkers.Add(known.GetValueOrDefault(transform) ?? new Walker(transform));
        }
    }
}
