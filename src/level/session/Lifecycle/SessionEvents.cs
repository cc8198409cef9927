namespace Noxel.Session.Service;

/// <summary>The house stands and is still empty, or the player is in it.</summary>
/// <param name="resumed">The game comes from a save, whose states are not restored yet.</param>
public sealed class SessionStartEvent(string name, bool resumed) : GameEvent(name)
{
    public const string HOUSE_BUILT = "houseBuilt";
    public const string STARTED = "sessionStarted";

    public bool Resumed { get; } = resumed;
}

/// <param name="winQuest">Means something only after a win.</param>
public sealed class SessionFinishedEvent(string name, FinishReason finishReason, QuestType winQuest) : GameEvent(name)
{
    /// <summary>The game is over. Its last scene may still follow.</summary>
    public const string FINISHED = "sessionFinished";

    /// <summary>Nothing more will be shown of the house.</summary>
    public const string RESULT = "sessionResult";

    public FinishReason FinishReason { get; } = finishReason;
    public QuestType WinQuest { get; } = winQuest;
}

/// <summary>The player has died. Whoever hears it starts the next day, or ends the game.</summary>
public sealed class DayLostEvent(string name) : GameEvent(name)
{
    public const string LOST = "dayLost";
}

/// <summary>A day begins, the player is free to move on it, or it is lost.</summary>
public sealed class IterationEvent(string name, bool resumed) : GameEvent(name)
{
    public const string STARTED = "iterationStarted";
    public const string START_COMPLETED = "iterationStartCompleted";

    /// <summary>Nothing can save the player any more, though the day is over only when he lies.</summary>
    public const string LOST = "iterationLost";

    public bool Resumed { get; } = resumed;
}

/// <param name="winQuest">Means something only after a win.</param>
public sealed class IterationFinishedEvent(string name, FinishReason finishReason, QuestType winQuest) : GameEvent(name)
{
    public const string FINISHED = "iterationFinished";

    public FinishReason FinishReason { get; } = finishReason;
    public QuestType WinQuest { get; } = winQuest;
}
