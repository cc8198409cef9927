namespace Engine;

/// <summary>What one camera sees in this frame.</summary>
public sealed class CameraView
{
    private readonly List<DrawItem> _pool = [];
    private int _taken;

    internal CameraPose Pose { get; set; }

    /// <summary>The picture that the camera draws into. Null for the window.</summary>
    internal RenderTexture? Target { get; set; }
    internal PostProfile? Post { get; set; }

    /// <summary>Nobody sees this picture: it is only drawn to warm up shaders.</summary>
    internal bool Rehearsed { get; set; }

    /// <summary>Renderers that the camera sees, the nearest first.</summary>
    internal List<DrawItem> Items { get; } = [];

    /// <summary>What the player holds. It is drawn in front of everything else, and lit by lamps of its own.</summary>
    internal List<DrawItem> Held { get; } = [];

    /// <summary>Renderers that may throw a shadow in the light of the flashlight.</summary>
    internal List<DrawItem> ShadowItems { get; } = [];

    /// <summary>Letters on objects, each with the light that reaches it.</summary>
    internal List<(UiBatch Text, DrawItem Item)> Writing { get; } = [];
    internal List<Lamp> Lamps { get; } = [];

    /// <summary>Place in <see cref="Lamps"/> of the one lamp that throws shadows; -1 for none.</summary>
    internal int Flashlight { get; set; }
    internal int LayerMask { get; set; }

    internal void Clear()
    {
        Items.Clear();
        Held.Clear();
        ShadowItems.Clear();
        Writing.Clear();
        Lamps.Clear();
        Flashlight = -1;
        while (_taken > 0) _pool[--_taken].Renderer = null!;
    }

    /// <summary>The next item of this frame; items are used again, so that a frame makes no garbage.</summary>
    internal DrawItem Take()
    {
        if (_taken == _pool.Count) _pool.Add(new DrawItem());
        return _pool[_taken++];
    }
}
