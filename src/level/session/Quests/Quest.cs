namespace Noxel.Quest;

/// <summary>Several things of the house to be brought into their states, in any order.</summary>
public sealed class Quest
{
    public QuestType QuestType { get; private init; }

    /// <summary>Whoever completes it has won.</summary>
    public bool Main { get; private init; }
    public string Title { get; private init; } = "";

    /// <summary>"#" alone says nothing.</summary>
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

    /// <summary>The player has found what is to be done.</summary>
    public bool Seen { get; set; }

    public static QuestStep Create(string targetId, ObjectState targetState) => new() { TargetId = targetId, TargetState = targetState };

    public void Complete() => Completed = true;

    public void Reset() => Completed = false;
}

/// <summary>Done or not, by the quest's name.</summary>
public sealed record CompliteQuestInfo(int Count, Dictionary<string, bool> Quests);
