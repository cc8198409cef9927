namespace Engine;

/// <summary>A whole behaviour tree. It can also be a node of another tree.</summary>
public sealed class BehaviourTree(TreeNode root) : TreeNode
{
    private bool _wasReset;

    public override Status Tick()
    {
        _wasReset = false;
        var status = root.Tick();
        if (status != Status.Continue && !_wasReset) root.Reset();
        return status;
    }

    public override void Reset()
    {
        _wasReset = true;
        root.Reset();
    }
}
