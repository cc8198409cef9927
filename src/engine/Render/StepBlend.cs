namespace Engine;

/// <summary>
/// Objects that walk or fly move in physics steps, the picture more often. Drawing puts them, with all below them,
/// between their places after the last two steps: interpolation of physics steps.
/// </summary>
internal sealed class StepBlend
{
    // Farther in one step than anything runs: somebody has put it elsewhere.
    private const float Jump = 0.5f;

    private readonly List<Walker> _walkers = [];
    private int _treeVersion = -1;

    private sealed class Walker(Transform transform)
    {
        public readonly Transform Transform = transform;
        public Vector3 Before = transform.Position, Now = transform.Position, Shift;
    }

    /// <summary>Before the frame's steps: what has moved since the last one did so between steps, and needs no blending.</summary>
    public void BeginFrame()
    {
        foreach (var walker in _walkers)
        {
            if (walker.Transform.Alive && walker.Transform.Position != walker.Now) walker.Before = walker.Now = walker.Transform.Position;
        }
    }

    /// <summary>After each physics step.</summary>
    public void Step()
    {
        if (_treeVersion != PhysicsSystem.TreeVersion) FindWalkers();
        foreach (var walker in _walkers)
        {
            if (!walker.Transform.Alive) continue;
            (walker.Before, walker.Now) = (walker.Now, walker.Transform.Position);
        }
    }

    /// <summary>Before the drawing; the share is that of the next step which has passed.</summary>
    public void Blend(float share)
    {
        foreach (var walker in _walkers)
        {
            var way = walker.Now - walker.Before;
            // One that has moved since the step is not moved by steps alone.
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
