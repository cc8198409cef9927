/*
 * Checks in which order a behaviour tree asks its nodes and where it goes on at the next tick. Ask
 * builds action nodes that write their name to _asked before they answer, so the list shows which
 * nodes ran, and how often, across several ticks.
 */
namespace Engine.Tests;

public class BehaviourTreeTests
{
    private readonly List<string> _asked = [];

    [Fact]
    public void A_composite_resumes_at_its_running_child_and_goes_on_in_the_same_tick()
    {
        var answer = Status.Continue;
        var tree = new BehaviourTree(TreeNode.Sequence(
            Ask("first", () => Status.Success),
            TreeNode.Selector(Ask("refused", () => Status.Failure), Ask("busy", () => answer)),
            Ask("last", () => Status.Success)));

        Assert.Equal(Status.Continue, tree.Tick());
        Assert.Equal(Status.Continue, tree.Tick());
        answer = Status.Success;
        Assert.Equal(Status.Success, tree.Tick());
        // Ticks one and two stop at "busy", and only "busy" is asked again. In tick three it
        // succeeds, which ends the selector and lets "last" run at once.
        Assert.Equal(["first", "refused", "busy", "busy", "busy", "last"], _asked);

        _asked.Clear();
        tree.Tick();
        Assert.Equal("first", _asked[0]);
    }

    [Fact]
    public void A_failed_sequence_starts_again_and_a_tree_can_be_part_of_another()
    {
        var inner = new BehaviourTree(TreeNode.Sequence(TreeNode.Condition(() => false), Ask("never", () => Status.Success)));
        var tree = new BehaviourTree(TreeNode.Selector(inner, Ask("instead", () => Status.Success)));
        Assert.Equal(Status.Success, tree.Tick());
        Assert.Equal(["instead"], _asked);
    }

    [Fact]
    public void A_task_may_reset_the_tree_it_runs_in()
    {
        BehaviourTree? tree = null;
        tree = new BehaviourTree(TreeNode.Sequence(
            Ask("first", () => Status.Success),
            Ask("resets", () =>
            {
                tree!.Reset();
                return Status.Success;
            }),
            Ask("never", () => Status.Success)));
        tree.Tick();
        // The reset holds although its task then returns Success: "never" isn't reached, and this
        // tick begins at "first" again.
        tree.Tick();
        Assert.Equal(["first", "resets", "first", "resets"], _asked);
    }

    private TreeNode Ask(string name, Func<Status> answer) => TreeNode.Action(() =>
    {
        _asked.Add(name);
        return answer();
    });
}
