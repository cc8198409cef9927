namespace Engine;

public enum GestureState
{
    Possible,
    Began,

    /// <summary>Told again with each movement.</summary>
    Executing,
    Ended,

    /// <summary>Waits for the next tap.</summary>
    EndPending,
    Failed,
}
