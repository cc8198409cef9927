namespace Engine;

public enum SwipeDirection { Any, Left, Right, Down, Up }

/// <summary>A long way in one go. It ends with the release.</summary>
public sealed class SwipeRecogniser : Recogniser
{
    /// <summary>In units.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>That of the longer axis.</summary>
    public SwipeDirection EndDirection { get; private set; }

    private protected override bool TakesLooking => true;

    private protected override void Recognise()
    {
        if (!AllEnded) return;
        var way = Focus - StartFocus;
        if (Units(way) < MinDistance)
        {
            Set(GestureState.Failed);
            return;
        }
        EndDirection = MathF.Abs(way.X) >= MathF.Abs(way.Y)
            ? way.X < 0 ? SwipeDirection.Left : SwipeDirection.Right
            : way.Y < 0 ? SwipeDirection.Down : SwipeDirection.Up;
        Set(GestureState.Ended);
    }
}
