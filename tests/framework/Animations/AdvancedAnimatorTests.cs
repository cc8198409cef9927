/*
 * Drives AdvancedAnimator on a door with two states, using a controller that is written to a
 * temporary folder and loaded from there. The constructor adds the engine's Animator and the
 * AdvancedAnimator to the same object, and handlers for both states note their calls in _calls.
 * Tests set parameters through the AdvancedAnimator, let frames pass, and compare with the
 * engine's Animator to see what really reached it.
 */
namespace Framework.Tests.Animations;

public class AdvancedAnimatorTests : HostFixture
{
    /// <summary>
    /// Field initialisers run before the base constructor, so the folder already exists if
    /// HostFixture asks for ContentFolder while it is being built.
    /// </summary>
    private readonly string _content = MakeContent();
    private readonly List<string> _calls = [];
    private readonly SceneObject _door = new("door");
    private readonly Animator _engineAnimator;
    private readonly AdvancedAnimator _animator;

    public AdvancedAnimatorTests()
    {
        _engineAnimator = _door.Add<Animator>();
        _animator = _door.Add<AdvancedAnimator>();
        // The name matches the file acDoor.animator.xml that MakeContent writes.
        _engineAnimator.Controller = Assets.Get<AnimatorController>("acDoor");
        foreach (var state in new[] { "closed", "open" })
        {
            _animator.RegisterStateStartHandler(state, () => _calls.Add(state + " starts"));
            _animator.RegisterStateCompleteHandler(state, () => _calls.Add(state + " completes"));
        }
    }

    protected override string ContentFolder => _content;

    [Fact]
    public void Start_handlers_are_called_once_and_complete_handlers_in_every_frame()
    {
        Host.Frame();
        Assert.Equal(["closed starts"], _calls);
        _calls.Clear();
        _animator.SetBool("Open", true);
        Assert.True(Host.RunUntil(() => _calls.Contains("open starts"), 1));
        // Calls are ordered by their last occurrence. "closed completes" comes in many frames, and
        // its last call falls after the only "open starts", so the old state is still reported as
        // complete once the new one has begun.
        Assert.Equal(["open starts", "closed completes"], _calls.Distinct().Order(Comparer<string>.Create((a, b) => _calls.LastIndexOf(a) - _calls.LastIndexOf(b))));
        _calls.Clear();
        Frames(20);
        // The state does not loop, so once it has ended it stays complete and its handler keeps
        // being called.
        Assert.True(_calls.Count(call => call == "open completes") > 3);
        Assert.DoesNotContain("open starts", _calls);
    }

    [Fact]
    public void Parameters_survive_a_time_of_inactivity_until_they_are_reset()
    {
        _animator.SetBool("Open", true);
        _door.Active = false;
        // Rebind clears the engine's parameters while the door is inactive. Activating it has to
        // write the remembered value back, or the next check would find false.
        _engineAnimator.Rebind();
        _door.Active = true;
        Assert.True(_engineAnimator.GetBool("Open"));
        // After this nothing is remembered, so the same round through inactivity leaves the
        // parameter false.
        _animator.ResetVars();
        _door.Active = false;
        _door.Active = true;
        Assert.False(_engineAnimator.GetBool("Open"));
        Assert.True(_animator.HasAnimationParam("Open"));
        // Parameter names are compared with case.
        Assert.False(_animator.HasAnimationParam("open"));
    }

    [Fact]
    public void A_state_can_halt_the_animator_even_when_it_is_named_later()
    {
        // Entering a state on this list switches the engine's Animator off. Setting a parameter
        // switches it on again, without which the change could not take effect.
        _animator.WaitAnimationNames = ["open"];
        _animator.SetBool("Open", true);
        Assert.True(Host.RunUntil(() => !_engineAnimator.Enabled, 1));
        _animator.SetBool("Open", false);
        Assert.True(_engineAnimator.Enabled);
    }

    [Fact]
    public void A_value_can_be_read_only_as_its_own_type()
    {
        var value = AnimatorParamValue.CreateBoolParam("Open", true);
        Assert.True(value.GetBool());
        Assert.False(value.InversedParamValue.GetBool());
        Assert.Equal("Parameter Open has type BOOL, but was tried to get int value", Assert.Throws<InvalidOperationException>(() => value.GetInt()).Message);
        // An empty value is the exception to the type check: it gives the lowest float and does
        // not throw.
        Assert.Equal(float.MinValue, AnimatorParamValue.CreateEmpty().GetFloat());
        // Goes through the whole enum, so a type added later without a mapping in both directions
        // fails here.
        Assert.All(Enum.GetValues<AnimatorParamType>(), type => Assert.Equal(type, type.ToControllerType().ToAnimatorParamType()));
    }

    public override void Dispose()
    {
        // The host is shut down before its content folder is deleted, so that nothing still uses
        // the files.
        base.Dispose();
        Directory.Delete(_content, recursive: true);
        GC.SuppressFinalize(this);
    }

    private static string MakeContent()
    {
        var folder = Directory.CreateTempSubdirectory("framework-content").FullName;
        // Both states play once and then count as complete. Opening blends over 0.1, which gives a
        // time in which the two states overlap; closing has no such time.
        File.WriteAllText(Path.Combine(folder, "acDoor.animator.xml"), """
            <animator start="closed">
              <param name="Open" kind="bool"/>
              <state name="closed" loop="false"/>
              <state name="open" loop="false"/>
              <go from="closed" to="open" when="Open" time="0.1"/>
              <go from="open" to="closed" when="!Open"/>
            </animator>
            """);
        return folder;
    }
}
