namespace Noxel.Session.Service;

/// <summary>Sent when the house is built but still empty, and again when the player is in it.</summary>
/// <param name="resumed">The game comes from a save, whose states are not restored yet.</param>
public sealed class SessionStartEvent(string name, bool resumed) : GameEvent(name)
{
    public const string HOUSE_BUILT = "houseBuilt";
    public const string STARTED = "sessionStarted";

    public bool Resumed { get; } = resumed;
}

/// <param name="winQuest">The quest that won the game. Has no meaning otherwise.</param>
public sealed class SessionFinishedEvent(string name, FinishReason finishReason, QuestType winQuest) : GameEvent(name)
{
    /// <summary>The game is over. Its last scene may still follow.</summary>
    public const string FINISHED = "sessionFinished";

    /// <summary>The last scene is over, and the result can be shown.</summary>
    public const string RESULT = "sessionResult";

    public FinishReason FinishReason { get; } = finishReason;
    public QuestType WinQuest { get; } = winQuest;
}

/// <summary>The player has died. The listener starts the next day, or ends the game.</summary>
public sealed class DayLostEvent(string name) : GameEvent(name)
{
    public const string LOST = "dayLost";
}

/// <summary>Sent when a day begins, when the player can move, and when the day is lost.</summary>
public sealed class IterationEvent(string name, bool resumed) : GameEvent(name)
{
    public const string STARTED = "iterationStarted";
    public const string START_COMPLETED = "iterationStartCompleted";

    /// <summary>The player has got the killing blow. The day is over a little later, when he lies on the floor.</summary>
    public const string LOST = "iterationLost";

    public bool Resumed { get; } = resumed;
}

/// <param name="winQuest">The quest that won the game. Has no meaning otherwise.</param>
public sealed class IterationFinishedEvent(string name, FinishReason finishReason, QuestType winQuest) : GameEvent(name)
{
    public const string FINISHED = "iterationFinished";

    public FinishReason FinishReason { get; } = finishReason;
    public QuestType WinQuest { get; } = winQuest;
}
