namespace Noxel.Tutorial;

/// <summary>
/// An action of a step. It can wait for the objects that it needs before the step may start. Their paths are names, each below the one
/// before, and may be patterns.
/// </summary>
public abstract class TutorialStepAction : ITutorialAction
{
    /// <summary>The pack of templates and materials, which the tutorial's data leave out.</summary>
    protected const string BUNDLE_NAME = "@embeded";

    private readonly Queue<Func<bool>> _waitInits = [];
    [Inject] private ScreenStructureManager _screenStructureManager = null!;

    /// <summary>True once the step is over. What finishes loading after that is thrown away.</summary>
    public bool Destroyed { get; private set; }

    protected SceneObject? ScreenUiContainer => _screenStructureManager.ScreenUiContainer.OrNull();

    protected SceneObject ScreenWorldContainer => _screenStructureManager.ScreenWorldViewContainer ?? throw new InvalidOperationException("The screen has no world");

    /// <summary>True for an action that is left out if the player has already done what the step waits for.</summary>
    public virtual bool Teaches => false;

    /// <summary>True if the action's effect outlives its step. A saved game that resumes in a later step needs the action again.</summary>
    public virtual bool Lasts => false;

    public abstract void Configure(TutorialActionDescriptor descriptor);

    public abstract void Execute();

    /// <summary>True when everything that the action waits for was there once. It may be gone again.</summary>
    public virtual bool IsReady()
    {
        while (_waitInits.TryPeek(out var isThere))
        {
            if (!isThere()) return false;
            _waitInits.Dequeue();
        }
        return true;
    }

    public void Destroy()
    {
        Destroyed = true;
        DoDestroy();
    }

    protected virtual void DoDestroy()
    {
    }

    protected void WaitInit(Func<bool> isThere) => _waitInits.Enqueue(isThere);

    protected void WaitForUI(string name, bool includeNotActive) =>
        WaitInit(() => ScreenUiContainer?.GetChildByPath(name, includeNotActive) != null);

    protected void WaitWorldObjectByPattern(string name) => WaitInit(() => ScreenWorldContainer.GetChildByPattern(name) != null);

    protected void WaitAnyObject(string name) =>
        WaitInit(() => (ScreenUiContainer?.GetChildByPath(name, includeNotActive: true) ?? ScreenWorldContainer.GetChildByPath(name)) != null);

    protected SceneObject? GetAnyObject(string objectId, bool includeInactive) =>
        ScreenUiContainer?.GetChildByPath(objectId, includeInactive) ?? ScreenWorldContainer.GetChildByPath(objectId, includeInactive);
}
