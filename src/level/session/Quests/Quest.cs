namespace Noxel.Quest;

/// <summary>A quest: several things of the house must be brought into certain states, in any order.</summary>
public sealed class Quest
{
    public QuestType QuestType { get; private init; }

    /// <summary>Completing this quest wins the game.</summary>
    public bool Main { get; private init; }
    public string Title { get; private init; } = "";

    /// <summary>The key of the text shown at the end of the quest. "#" alone means no text.</summary>
    public string NotificationMessage { get; private init; } = "";
    public LevelDifficulty LevelDifficulty { get; private init; }
    public bool Completed { get; set; }
    public List<QuestStep> Steps { get; } = [];

    public bool HasCompletedNotification => NotificationMessage.Replace("#", "").Length > 0;

    public static Quest Create(QuestType type, bool main, string title, LevelDifficulty levelDifficulty, string message) => new()
    {
        QuestType = type,
        Main = main,
        Title = title,
        LevelDifficulty = levelDifficulty,
        NotificationMessage = message,
    };

    public Quest AddStep(QuestStep step)
    {
        Steps.Add(step);
        return this;
    }

    public void Complete() => Completed = true;

    public void Reset()
    {
        Completed = false;
        foreach (var step in Steps) step.Reset();
    }

    public int GetCompletedStepsCount() => Steps.Count(step => step.Completed);
}

public sealed class QuestStep
{
    public string TargetId { get; private init; } = "";
    public ObjectState TargetState { get; private init; }
    public bool Completed { get; set; }

    /// <summary>The player has found the thing that this step is about.</summary>
    public bool Seen { get; set; }

    public static QuestStep Create(string targetId, ObjectState targetState) => new() { TargetId = targetId, TargetState = targetState };

    public void Complete() => Completed = true;

    public void Reset() => Completed = false;
}

/// <summary>How many quests are completed, and whether each one is, by its name.</summary>
public sealed record CompliteQuestInfo(int Count, Dictionary<string, bool> Quests);
