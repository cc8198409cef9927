namespace Engine;

public enum SwipeDirection { Any, Left, Right, Down, Up }

/// <summary>Recognises a finger that is lifted after a long movement.</summary>
public sealed class SwipeRecogniser : Recogniser
{
    /// <summary>How far the finger must move, in inches.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>The direction of the movement, rounded to the nearest axis.</summary>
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
