namespace Noxel.Tutorial;

/// <summary>Does something for as long as its step lasts.</summary>
public interface ITutorialAction
{
    /// <summary>Called when the step is built, which may be a while before it starts.</summary>
    void Configure(TutorialActionDescriptor descriptor);

    /// <summary>Asked each frame; the step starts once all of its actions are ready.</summary>
    bool IsReady();

    void Execute();
    void Destroy();
    bool Destroyed { get; }
}

/// <summary>Holds once the player, or time, has done what the step waits for.</summary>
public interface ITutorialCondition
{
    void Init();
    void Configure(TutorialConditionDescriptor descriptor);
    bool Check();
    void Destroy();
}

/// <summary>Makes a button do something else while the step runs.</summary>
public interface ITutorialCustomHandler
{
    void Attach();
    void Detach();
    void Configure(TutorialCustomHandlerDescriptor descriptor);
}

public sealed class TutorialEvent(string name) : GameEvent(name)
{
    public const string STARTED = "tutorialStarted";
    public const string FINISHED = "tutorialFinished";
}
