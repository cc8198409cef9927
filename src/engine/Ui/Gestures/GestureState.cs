namespace Engine;

public enum GestureState
{
    Possible,
    Began,

    /// <summary>The gesture goes on. Reported again with each movement.</summary>
    Executing,
    Ended,

    /// <summary>One tap of several is done. The recogniser waits for the next one.</summary>
    EndPending,
    Failed,
}
