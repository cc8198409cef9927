namespace Noxel.Tutorial;

/// <summary>
/// Waits for what it needs before its step may start. Paths are names of objects, each below the one before; patterns will do.
/// </summary>
public abstract class TutorialStepAction : ITutorialAction
{
    /// <summary>Templates and materials are named without their pack.</summary>
    protected const string BUNDLE_NAME = "@embeded";

    private readonly Queue<Func<bool>> _waitInits = [];
    [Inject] private ScreenStructureManager _screenStructureManager = null!;

    /// <summary>What arrives from then on is thrown away.</summary>
    public bool Destroyed { get; private set; }

    protected SceneObject? ScreenUiContainer => _screenStructureManager.ScreenUiContainer.OrNull();

    protected SceneObject ScreenWorldContainer => _screenStructureManager.ScreenWorldViewContainer ?? throw new InvalidOperationException("The screen has no world");

    /// <summary>Whoever has done before what the step waits for is spared it.</summary>
    public virtual bool Teaches => false;

    /// <summary>What it changes outlives its step. A saved game that goes on in a later step needs it again.</summary>
    public virtual bool Lasts => false;

    public abstract void Configure(TutorialActionDescriptor descriptor);

    public abstract void Execute();

    /// <summary>What was there once is not asked for again.</summary>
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
