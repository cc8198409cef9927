namespace Noxel.Night;

/// <summary>The player's keys and mouse, in a test or in a real window.</summary>
public interface IHands
{
    /// <summary>Frames until a movement of the mouse shows on the screen.</summary>
    int Delay { get; }

    void Hold(Key key, bool down);

    /// <summary>Pixels to the right and up.</summary>
    void Push(Vector2 pixels);

    /// <summary>Moves the free pointer; measured from the screen's lower left corner.</summary>
    void Point(Vector2 pixel);
}

public sealed class HeadlessHands(HeadlessInput input) : IHands
{
    public int Delay => 1;

    public void Hold(Key key, bool down)
    {
        if (down) input.Press(key);
        else input.Release(key);
    }

    public void Push(Vector2 pixels) => input.Look(pixels);

    public void Point(Vector2 pixel) => input.MoveTo(pixel);
}
