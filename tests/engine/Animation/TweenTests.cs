/*
 * Checks tweens, which carry a value from one number to another over time and hand it to a
 * callback in each frame. The tests start tweens on one shared target, step the host by hand and
 * compare the value with the share of time that has passed. The field _value begins at -1, which
 * no tween here produces, so -1 means that no step has run yet. A plain frame lasts 0.02 s, so ten
 * of them outlast the tweens of 0.1 s.
 */
namespace Engine.Tests;

public class TweenTests : HostFixture
{
    private readonly SceneObject _target = new("target");
    private float _value = -1;

    [Fact]
    public void A_tween_slows_towards_its_end_and_then_calls_back()
    {
        var ended = 0;
        var tween = Tween.Value(_target, 0, 10, 0.1f, v => _value = v).Then(() => ended++);
        Assert.Equal(-1, _value);
        Host.Frame(0.05);
        // Without an Ease the tween slows down: at half its time 1 - 0.5 x 0.5 = 0.75 of the way
        // is done. The other tests ask for Ease.Linear to get plain shares.
        Assert.Equal(7.5f, _value, 0.001f);
        Host.Frame(0.05);
        Frames(3);
        Assert.Equal((10f, 1, false), (_value, ended, tween.Running));
    }

    [Fact]
    public void Only_real_tweens_run_while_the_game_is_paused()
    {
        var real = -1f;
        Tween.Value(_target, 0, 1, 0.1f, v => _value = v).Ease(Ease.Linear);
        Tween.Value(_target, 0, 1, 0.1f, v => real = v).Ease(Ease.Linear).Real();
        Clock.TimeScale = 0;
        Host.Frame(0.05);
        // The paused tween is still stepped, so the value leaves -1 for 0, but no time passes for
        // it.
        Assert.Equal((0f, 0.5f), (_value, real));
    }

    [Fact]
    public void A_killed_tween_leaves_its_value_and_does_not_call_back()
    {
        var ended = false;
        var tween = Tween.Value(_target, 0, 1, 0.1f, v => _value = v).Ease(Ease.Linear).Then(() => ended = true);
        Host.Frame(0.05);
        Tween.KillAll(_target);
        Frames(10);
        // The value stays at the half reached before the kill and doesn't jump to its end.
        Assert.Equal((0.5f, false, false), (_value, ended, tween.Running));
    }

    [Fact]
    public void A_tween_ends_when_its_target_is_destroyed_but_not_when_it_is_inactive()
    {
        var ended = false;
        Tween.Delay(_target, 0.1f).Then(() => ended = true);
        Tween.Value(_target, 0, 1, 0.1f, v => _value = v).Ease(Ease.Linear);
        _target.Active = false;
        Host.Frame(0.05);
        // The target is already inactive here and the tween still moves.
        Assert.Equal(0.5f, _value);
        EngineObject.DestroyNow(_target);
        Frames(10);
        Assert.Equal((0.5f, false), (_value, ended));
    }

    [Fact]
    public void A_tween_that_starts_at_the_end_of_another_steps_in_the_next_frame()
    {
        Tween.Delay(_target, 0).Then(() => Tween.Value(_target, 0, 1, 0.04f, v => _value = v).Ease(Ease.Linear));
        Host.Frame();
        Assert.Equal(-1, _value);
        Host.Frame();
        // 0.02 s of 0.04 s. A step taken already in the frame that started it would have shown at
        // the assertion above.
        Assert.Equal(0.5f, _value);
    }

    [Fact]
    public void A_failing_tween_is_reported_once_and_stops_no_other()
    {
        // Started before the healthy tween, so its exception would keep that one from its step if
        // it weren't caught for each tween.
        Tween.Value(_target, 0, 1, 1, _ => throw new InvalidOperationException("broken"));
        Tween.Value(_target, 0, 1, 0.1f, v => _value = v).Ease(Ease.Linear);
        Frames(10);
        Assert.Equal(1, _value);
        Assert.Contains("broken", Assert.Single(Complaints));
    }

    [Fact]
    public void Interface_parts_slide_fade_and_grow()
    {
        var panel = new SceneObject("panel", ui: true);
        var image = panel.Add<Image>();
        var element = panel.Add<LayoutElement>();
        var rect = (RectTransform)panel.Transform;
        Tween.MoveX(rect, 100, 0.1f).Ease(Ease.Linear);
        Tween.MoveY(rect, 50, 0.1f).Ease(Ease.Linear);
        Tween.Fade(image, 0, 0.1f).Ease(Ease.Linear);
        (element.PreferredWidth, element.PreferredHeight) = (10, 20);
        Tween.Preferred(element, new Vector2(10, 0), 0.1f).Ease(Ease.Linear);
        Host.Frame(0.05);
        // The two moves write to the same AnchoredPosition, so each must leave the other's axis
        // alone.
        Assert.Equal(new Vector2(50, 25), rect.AnchoredPosition);
        // Width goes from 10 to 10 and stays, while height is half way from 20 to 0.
        Assert.Equal((0.5f, 10f, 10f), (image.Color.A, element.PreferredWidth, element.PreferredHeight));
    }
}
