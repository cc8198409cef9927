/*
 * Tries out single components on scene objects built by hand: outline, sounds, effects, animation
 * speed and the silence of a paused world. Each test calls a component directly, mostly runs some
 * frames so that the change can take effect, and then reads the neighbouring renderer, sound
 * source or animator.
 */
namespace Noxel.Tests.Level.World.Effects;

public class LevelComponentTests : UiFixture
{
    [Fact]
    public void A_selected_object_has_an_outline()
    {
        var o = new SceneObject("thing");
        var renderer = o.Add<MeshRenderer>();
        renderer.Mesh = Mesh.Box(default, System.Numerics.Vector3.One);
        renderer.Materials = [new Material("wood")];
        var selection = o.Add<MaterialSelectionComponent>();
        selection.Selected = true;
        Frames(5);
        Assert.Equal(["wood", "mtOutlineSelectedFinal"], renderer.Materials.Select(material => material.Name.Split('/')[^1]));

        // A disabled component ignores the new value, so Selected stays true. Once it is enabled,
        // the same assignment works and removes the outline without another frame.
        selection.Enabled = false;
        selection.Selected = false;
        Assert.True(selection.Selected);
        selection.Enabled = true;
        selection.Selected = false;
        Assert.Equal(["wood"], renderer.Materials.Select(material => material.Name));
    }

    [Fact]
    public void An_animation_is_heard_unless_the_player_wants_no_sound()
    {
        var o = new SceneObject("bell");
        var sounds = o.Add<AnimationSoundComponent>();
        // Nobody added this source: the sound component brings it along.
        var source = o.Get<SoundSource>()!;
        sounds.OnPlaySound("Audio/Sound/BellSingle");
        Frames(3);
        Assert.True(source is { Playing: true, Mute: false });
        Get<TechSettingsService>().ChangeSoundMode(false);
        Assert.True(source.Mute);
        sounds.OnStopSound();
        Assert.False(source.Playing);
        // A clip that doesn't exist ends in a log line and not in an exception.
        sounds.OnPlaySound("Audio/Sound/nothing");
        Frames(3);
        Assert.Contains(LogLines.Texts, line => line.Contains("Music not loaded sound=Audio/Sound/nothing@embeded"));
    }

    [Fact]
    public void An_effect_ends_with_the_animation_that_started_it()
    {
        var o = new SceneObject("monster");
        var animator = o.Add<Animator>();
        animator.Controller = Assets.Get<AnimatorController>("Embeded/World/Monster/acMonster");
        var effects = o.Add<AnimationEffectManager>();
        Frames(2);
        var template = Assets.Get<Template>("Embeded/Kit/pfIcon")!;
        effects.StartEffect(template);
        // Starting the same template again while its effect runs must not create a second child.
        effects.StartEffect(template);
        Frames(5);
        Assert.Single(o.Children);
        // Walking makes the animator leave the state in which the effect was started, and the
        // effect's object goes with it.
        animator.SetBool("Walking", true);
        Frames(30);
        Assert.Empty(o.Children);
    }

    [Fact]
    public void A_restored_game_can_change_things_that_have_never_been_active()
    {
        // The object is inactive from the beginning, so all calls before Active = true reach
        // components that have not yet run. What they set must survive the activation.
        var o = new SceneObject("drill") { Active = false };
        var glow = new SceneObject("pfGlowEffectContainer");
        glow.Transform.SetParent(o.Transform, false);
        var animator = o.Add<Animator>();
        animator.Speed = 2;
        var speed = o.Add<AnimationSpeedComponent>();
        var sound = o.Add<SoundExtensionComponent>();
        o.Add<GlowEffectComponent>().StopEffect();
        speed.SetDefaultAnimationSpeed();
        Assert.Equal(2, animator.Speed);
        speed.ForceAnimation(50);
        sound.PlaySound("Audio/Sound/BellSingle");
        sound.StopSound();
        sound.Mute = true;
        Frames(3);
        o.Active = true;
        Assert.Equal((50, true, false), (animator.Speed, o.Get<SoundSource>()!.Mute, glow.Active));
        // The end of the animation brings back the animator's own speed of 2, which the forced 50
        // must not have replaced as the default.
        speed.OnAnimationCompleted();
        Assert.Equal(2, animator.Speed);
    }

    [Fact]
    public void Things_are_silent_while_their_world_is_paused()
    {
        var house = new SceneObject("house");
        var radio = new SceneObject("radio");
        radio.Transform.SetParent(house.Transform, false);
        radio.Add<SoundExtensionComponent>();
        var world = house.Add<NoxelWorld>();
        Frames(1);
        // The radio is a child of the house, and that is how the pause of the world on the house
        // reaches it.
        world.Pause();
        Assert.True(radio.Get<SoundSource>()!.Mute);
        world.Resume();
        Assert.False(radio.Get<SoundSource>()!.Mute);
    }
}
