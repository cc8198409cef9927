namespace Engine;

/// <summary>A node of a behaviour tree.</summary>
public abstract class TreeNode
{
    public abstract Status Tick();

    /// <summary>Makes the node and all below it start from the beginning.</summary>
    public virtual void Reset()
    {
    }

    public static TreeNode Condition(Func<bool> test) => new Leaf(() => test() ? Status.Success : Status.Failure);

    public static TreeNode Action(Func<Status> action) => new Leaf(action);

    /// <summary>Runs the action and always succeeds.</summary>
    public static TreeNode Do(Action action) => new Leaf(() =>
    {
        action();
        return Status.Success;
    });

    /// <summary>Runs its children one after the other and succeeds when all of them do.</summary>
    public static TreeNode Sequence(params TreeNode[] children) => new Composite(Status.Success, children);

    /// <summary>Tries its children one after the other and succeeds as soon as one of them does.</summary>
    public static TreeNode Selector(params TreeNode[] children) => new Composite(Status.Failure, children);

    private sealed class Leaf(Func<Status> tick) : TreeNode
    {
        public override Status Tick() => tick();
    }

    /// <summary>
    /// Runs its children in order as long as they return <paramref name="goOn"/>. After a child that returned Continue, the
    /// next tick resumes at that child.
    /// </summary>
    private sealed class Composite(Status goOn, TreeNode[] children) : TreeNode
    {
        private int _at;
        private int _resets;

        public override Status Tick()
        {
            while (_at < children.Length)
            {
                var resets = _resets;
                var status = children[_at].Tick();
                // A child may reset the tree that it runs in. The next tick then starts from the beginning.
                if (resets != _resets) return Status.Continue;
                if (status == Status.Continue) return status;
                if (status != goOn)
                {
                    _at = 0;
                    return status;
                }
                _at++;
            }
            _at = 0;
            return goOn;
        }

        public override void Reset()
        {
            _resets++;
            _at = 0;
            foreach (var child in children) child.Reset();
        }
    }
}
