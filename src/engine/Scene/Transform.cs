namespace Engine;

/// <summary>Place, rotation and scale of an object. Lengths are metres; x points right, y up and z forward (left-handed).</summary>
public class Transform : SceneComponent
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Vector3 _position, _scale;
    private Quaternion _rotation;
    private bool _stale = true;

    public Transform? Parent => Object.Parent?.Transform;

    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition == value) return;
            _localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation == value) return;
            _localRotation = value;
            MarkMoved();
        }
    }

    public virtual Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value) return;
            _localScale = value;
            MarkMoved();
        }
    }

    public Vector3 LocalEuler
    {
        get => Angles.ToEuler(LocalRotation);
        set => LocalRotation = Angles.FromEuler(value);
    }

    public Vector3 Position
    {
        get
        {
            Resolve();
            return _position;
        }
        set => LocalPosition = Parent is { } parent ? parent.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get
        {
            Resolve();
            return _rotation;
        }
        set => LocalRotation = Parent is { } parent ? Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value) : value;
    }

    public Vector3 Euler
    {
        get => Angles.ToEuler(Rotation);
        set => Rotation = Angles.FromEuler(value);
    }

    /// <summary>The scale in the scene; a turned child of an unevenly scaled parent is not sheared.</summary>
    public Vector3 Scale
    {
        get
        {
            Resolve();
            return _scale;
        }
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Matrix4x4 Matrix
    {
        get
        {
            Resolve();
            return Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateFromQuaternion(_rotation) * Matrix4x4.CreateTranslation(_position);
        }
    }

    /// <summary>Grows when the pose in the scene may have changed since it was last read.</summary>
    internal int MoveCount { get; private set; }

    /// <summary>How many colliders of this object must follow when it moves.</summary>
    internal int Watchers { get; set; }

    /// <summary>Physics already has this transform on its list of moved ones.</summary>
    internal bool Noted { get; set; }

    public int SiblingIndex
    {
        get => Object.Siblings().IndexOf(Object);
        set
        {
            Object.Place(Object.Parent, Math.Max(0, value));
            OnTreeChanged();
        }
    }

    /// <summary>With <paramref name="keepWorld"/> the object keeps its place in the scene, otherwise its place relative to the parent.</summary>
    public void SetParent(Transform? parent, bool keepWorld)
    {
        if (!Alive || ReferenceEquals(parent, Parent)) return;
        for (var at = parent; at is not null; at = at.Parent)
        {
            if (ReferenceEquals(at, this)) throw new ArgumentException($"{this} can't stand below itself.");
        }
        var (position, rotation, scale) = (Position, Rotation, Scale);
        Object.Place(parent?.Object);
        if (keepWorld)
        {
            var outer = parent?.Scale ?? Vector3.One;
            LocalScale = new Vector3(Share(scale.X, outer.X), Share(scale.Y, outer.Y), Share(scale.Z, outer.Z));
            Rotation = rotation;
            Position = position;
        }
        MarkMoved();
        OnTreeChanged();
        Waking.Refresh(Object);
    }

    public void LookAt(Vector3 point)
    {
        var direction = point - Position;
        if (!Angles.IsZero(direction)) Rotation = Angles.Look(direction);
    }

    public Vector3 ToWorld(Vector3 local)
    {
        Resolve();
        return _position + Vector3.Transform(local * _scale, _rotation);
    }

    public Vector3 ToLocal(Vector3 world)
    {
        Resolve();
        var turned = Vector3.Transform(world - _position, Quaternion.Conjugate(_rotation));
        return new Vector3(Share(turned.X, _scale.X), Share(turned.Y, _scale.Y), Share(turned.Z, _scale.Z));
    }

    internal void MarkMoved()
    {
        if (_stale) return;
        _stale = true;
        MoveCount++;
        if (Watchers > 0 && !Noted)
        {
            Noted = true;
            PhysicsSystem.Current?.NoteMove(this);
        }
        foreach (var child in Object.ChildList) child.Transform.MarkMoved();
        if (Object.DoomedChildren is not { } doomed) return;
        foreach (var child in doomed) child.Transform.MarkMoved();
    }

    /// <summary>True when the transform doesn't move with its parent.</summary>
    private protected virtual bool Detached => false;

    /// <summary>Called when the object has got another parent or another place among its siblings.</summary>
    internal virtual void OnTreeChanged() => CanvasTree.Touch();

    private void Resolve()
    {
        if (!_stale) return;
        var local = LocalPosition;
        if (!Detached && Object.Parent is { } above)
        {
            var parent = above.Transform;
            parent.Resolve();
            _position = parent._position + Vector3.Transform(local * parent._scale, parent._rotation);
            _rotation = Quaternion.Normalize(parent._rotation * LocalRotation);
            _scale = parent._scale * LocalScale;
        }
        else
        {
            (_position, _rotation, _scale) = (local, LocalRotation, LocalScale);
        }
        _stale = false;
    }

    // In a parent that is scaled to zero, all places are the same.
    private static float Share(float value, float of) => of == 0 ? 0 : value / of;
}
