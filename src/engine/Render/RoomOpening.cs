namespace Engine;

/// <summary>A doorway, a hatch or a stairwell through which one room shows another. Its box touches both.</summary>
public class RoomOpening : SceneComponent
{
    public Vector3 Size { get; set; } = Vector3.One;
    public Vector3 Center { get; set; }

    /// <summary>The door in this opening. It hides what is behind it as long as it isn't turned. Null when there is no door.</summary>
    public Transform? Leaf { get; set; }

    internal bool Open => Leaf is not { } leaf || !leaf.Alive || MathF.Abs(leaf.LocalRotation.W) < 0.99995f;

    internal Bounds Box
    {
        get
        {
            // Openings are only ever turned by right angles, so two opposite corners are enough.
            var (a, b) = (Transform.ToWorld(Center - Size / 2), Transform.ToWorld(Center + Size / 2));
            return new Bounds(Vector3.Min(a, b), Vector3.Max(a, b));
        }
    }

    internal override void OnRunning(bool running) => DrawSystem.Current?.Rooms.Change(this, running);
}
