/*
 * Plays out deaths and escapes and compares the text that DeathLessonService yields with the
 * localized message expected. Some tests run a real hunt, from Wake to Player.Dead, with the
 * monster's states following from what the player does. Others only dispatch state and hit events
 * on the house, which is enough for the service to form a lesson. Either way the result is read
 * through Lesson and compared with Text, which looks the expected key up in the same language.
 */
namespace Noxel.Tests.Level.Actors.Player;

/// <summary>A death looks unfair to a player who doesn't know what gave him away.</summary>
public sealed class DeathLessonTests() : HuntFixture("""
    <use template="World/Waypoint/pfWaypoint" name="Waypoint1"><Transform position="-4.7 0 -4.8"/><WaypointModel interactObject="pfHide"/></use>
    <object name="pfHide">
      <SafePlaceModel objectType="CUPBOARD" playerPositionEnter="pfHide/Enter" playerPositionExit="pfHide/Exit" monsterInteractPosition="pfHide/Monster"/>
      <object name="Enter"><Transform position="-5.9 0 -4.8"/></object>
      <object name="Exit"><Transform position="-4.9 0 -4.8"/></object>
      <object name="Monster"><Transform position="-4 0 -4.5"/></object>
    </object>
    """)
{
    private readonly Ears _ears = new();

    protected override ISoundBackend Sound => _ears;

    private static SafePlaceController Hide => Thing<SafePlaceController>("pfHide");

    [Theory]
    [InlineData(MonsterState.HEARD_FOOTSTEP, "hiding_steps")]
    [InlineData(MonsterState.INVESTIGATING_NOIZE, "hiding_noise")]
    [InlineData(MonsterState.PATROLLING, "hiding_rounds")]
    public void A_player_found_in_hiding_has_heard_the_monster_come_and_learns_in_the_morning_why(MonsterState reason, string lesson)
    {
        // This is the cupboard's Exit position, so the player stands at its door.
        Put(-4.9f, -4.8f);
        // Only in the footstep case is the player still outside when the monster wakes. In the two
        // others he is hidden beforehand, so that no step of his can be what draws it.
        if (reason == MonsterState.HEARD_FOOTSTEP) Step();
        else Get<SafePlaceWorldService>().Enter(Hide);
        // The noise sounds at the cupboard's own exit, so the place the monster investigates is
        // the one where the player hides.
        if (reason == MonsterState.INVESTIGATING_NOIZE) Hide.Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, 1, Hide.ExitPosition!.Coords));
        Wake();
        Until(reason);
        // If the player were quiet as soon as the monster listens, it would give up.
        for (var i = 0; i < 8 && reason == MonsterState.HEARD_FOOTSTEP; i++) Step();
        // In the footstep case the player goes in only now, with the monster already on its way.
        // In the other cases he has been inside since before it woke.
        Get<SafePlaceWorldService>().Enter(Hide);
        // Nothing in the test takes the player out again, so this waits for the monster to do it.
        Until(() => !Player.HiddenInSafePlace);
        // The last two states must be the reason and the chase with nothing between them, which
        // shows that the player was found on that errand and not on a later one.
        Assert.Equal([reason, MonsterState.CHASING_PLAYER], States[^2..]);
        Assert.Contains(_ears.Heard, sound => sound.StartsWith("MonsterSearch", StringComparison.Ordinal));
        Until(() => Player.Dead);
        // The first read takes the lesson and the second finds nothing, so a lesson is told once.
        Assert.Equal(Text(lesson), Lesson);
        Assert.Empty(Lesson);
    }

    [Fact]
    public void A_player_who_was_seen_learns_that_and_where_his_things_lie()
    {
        // The second line of the lesson, about the lost things, is expected with this feature on
        // and a hammer in the player's hands.
        Get<FeatureManager>().Add(new FeatureFlag(GameFeature.DROP_ITEMS_AFTER_DIE.GetName(), true, null, null));
        Taken("hammer");
        Put(0, 4);
        Wake();
        Until(() => Player.Dead);
        // The place where he dies belongs to no room, so the text of room_none fills the :room:
        // mark.
        Assert.Equal($"{Text("death_seen")}\n{Text("death_things").Replace(":room:", Text("room_none"))}", Lesson);
    }

    [Theory]
    [InlineData(false, "death_trap")]
    [InlineData(true, "death_inTrap")]
    public void A_player_whom_a_trap_betrays_learns_that_it_was_the_noise(bool deadly, string lesson)
    {
        if (deadly) Session.Options.Add(LevelOption.TRAP_KILLS);
        Put(-4.9f, -4.8f);
        // The trap is put under the player before the monster wakes, so he is caught before any
        // hunt begins. In the deadly case the trap kills him, otherwise he is held until the
        // monster comes.
        Spawn<TrapController>("monsterTrap", Player.Transform.Position);
        Wake();
        Until(() => Player.Dead);
        Assert.Equal(Text(lesson), Lesson);
    }

    /// <summary>The monster always sees the player before it kills him. The lesson is what had brought it there.</summary>
    [Theory]
    [InlineData("death_noise", MonsterState.INVESTIGATING_NOIZE, MonsterState.IDLE, MonsterState.SEARCHING, MonsterState.CHASING_PLAYER, MonsterState.ATTACKING)]
    [InlineData("death_noise", MonsterState.INVESTIGATING_NOIZE, MonsterState.HEARD_FOOTSTEP, MonsterState.CHASING_PLAYER)]
    [InlineData("death_seen", MonsterState.INVESTIGATING_NOIZE, MonsterState.IDLE, MonsterState.PATROLLING, MonsterState.ATTACKING)]
    [InlineData("death_steps", MonsterState.CHASING_PLAYER, MonsterState.PURSUE, MonsterState.NONE, MonsterState.HEARD_FOOTSTEP, MonsterState.CHASING_PLAYER)]
    public void What_began_the_hunt_is_the_lesson(string lesson, params MonsterState[] hunt)
    {
        // The first cause holds through IDLE and SEARCHING, and a footstep heard later does not
        // replace a noise. PATROLLING ends the hunt: in the third case the noise is forgotten and
        // the attack counts as death_seen. In the fourth the first chase no longer counts after
        // NONE, so the footstep begins a new hunt.
        foreach (var state in hunt) House.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, state));
        // The critical hit stands for the death here. The lesson is ready as soon as the event is
        // dispatched, without a frame passing.
        House.Dispatch(new HitEvent(HitEvent.CRITICAL_HIT));
        Assert.Equal(Text(lesson), Lesson);
    }

    /// <summary>The second and third text for a reason go on from the first, and come by turns.</summary>
    [Fact]
    public void A_player_who_dies_of_the_same_again_learns_what_would_have_helped()
    {
        // The service remembers earlier deaths of the same reason, so five rounds give the keys
        // death_steps, death_steps2, death_steps3, death_steps2 and death_steps3. ToList runs the
        // rounds once and in order before anything is compared.
        var lessons = Enumerable.Range(0, 5).Select(_ =>
        {
            House.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, MonsterState.HEARD_FOOTSTEP));
            House.Dispatch(new HitEvent(HitEvent.CRITICAL_HIT));
            return Lesson;
        }).ToList();
        Assert.Equal(new[] { "", "2", "3", "2", "3" }.Select(next => Text("death_steps" + next)), lessons);
    }

    [Fact]
    public void A_player_who_gets_away_is_told_nothing()
    {
        Put(-4.9f, -4.8f);
        Get<SafePlaceWorldService>().Enter(Hide);
        // The cupboard is told directly that the monster interacts with it, so the test needs no
        // hunt to bring the monster there.
        Hide.AiInteract(Monster.Position);
        Seconds(11);
        Assert.Empty(Lesson);
    }

    /// <summary>
    /// Reading this has a side effect, as it takes the text out of the service. Read it once per
    /// death and keep the value if it is needed again.
    /// </summary>
    private static string Lesson => Get<DeathLessonService>().TakeLesson();

    private static string Text(string key) => Get<L10nService>().Message("#" + key);

    /// <summary>
    /// Plays nothing and notes the name of each clip that is started, so a test can ask afterwards
    /// what could be heard.
    /// </summary>
    private sealed class Ears : ISoundBackend
    {
        public List<string> Heard { get; } = [];

        public int Start(AudioClip clip, Voice voice)
        {
            Heard.Add(clip.Name);
            // The count after adding serves as the id: the first sound gets 1, the second 2, so no
            // two sounds share one and none gets 0.
            return Heard.Count;
        }

        public void Change(int id, Voice voice)
        {
        }

        public void End(int id)
        {
        }
    }
}
