/*
 * Listens to the monster's voice through a sound backend that notes names instead of playing
 * clips. Ear keeps the voice clips that were started in Words and those still sounding in Now, and
 * the tests compare these with what the monster went through. Some tests wake the monster and let
 * it hunt; others don't wake it and send its states with About, so that the test sets the timing.
 * Words is never cleared, so its counts run from the start of a test.
 */
namespace Noxel.Tests.Level.Actors.Monster;

/// <summary>What a player with closed eyes knows of the monster.</summary>
public sealed class VoiceTests() : HuntFixture("""
    <use template="World/Waypoint/pfWaypoint" name="Waypoint1"><Transform position="-4 0 -4"/></use>
    <use template="World/Waypoint/pfWaypoint" name="Waypoint2"><Transform position="4 0 9"/></use>
    """)
{
    /// <summary>
    /// An initialiser runs before the base constructor, so the Ear is there even if the fixture
    /// asks for Sound while it is being built. A value assigned in a constructor body would come
    /// too late for that.
    /// </summary>
    protected override ISoundBackend Sound { get; } = new Ear();

    private static bool Music =>
        Get<AudioService>().Object.AllInChildren<SoundSource>().Any(source => source.Playing && source.Clip?.Name == "sndAmbientTheme");

    private Ear Ears => (Ear)Sound;

    [Fact]
    public void The_monster_makes_one_sound_at_a_time_and_forgets_the_hunt_over_night()
    {
        Put(1, 4);
        Wake();
        Until(() => Player.Dead);
        Assert.Contains(Ears.Words, word => word.StartsWith("MonsterScream", StringComparison.Ordinal));

        Get<PlayerService>().Revive();
        Player.Spawn(new Position(-5, 0, 18));
        Monster.Spawn(new Position(Lair.X, Lair.Y, Lair.Z));
        Wake();
        Until(MonsterState.PATROLLING);
        Seconds(40);
        // Words still holds the sounds of the first night, so this covers both: neither the kill
        // nor the new start may bring the sigh of a lost hunt.
        Assert.DoesNotContain("MonsterLose", Ears.Words);
        Assert.Contains(Ears.Words, word => word.StartsWith("MonsterHum", StringComparison.Ordinal));
        Assert.Equal(1, Ears.MostAtOnce);
    }

    /// <summary>The monster's states, each with its seconds, and the sounds that the player hears. The numbers of a sound's variants are left out.</summary>
    [Theory]
    [InlineData("PATROLLING 4", "Hum")]
    [InlineData("PATROLLING 2 IDLE 6 PATROLLING 6", "Hum")]
    [InlineData("HEARD_FOOTSTEP 3", "Notice")]
    [InlineData("PATROLLING 2 INVESTIGATING_NOIZE 3", "Hum Notice")]
    [InlineData("HEARD_FOOTSTEP 3 PATROLLING 3", "Notice Lose")]
    [InlineData("HEARD_FOOTSTEP 3 SEARCHING 3 SEARCHING 1 PATROLLING 3", "Notice Sniff Lose")]
    [InlineData("CHASING_PLAYER 6", "Scream Pant Pant")]
    [InlineData("CHASING_PLAYER 1 PURSUE 5", "Scream Pant Pant")]
    [InlineData("CHASING_PLAYER 1 SEARCH_SAFE_PLACE 4", "Scream Pant")]
    [InlineData("CHASING_PLAYER 1 PURSUE 1 NONE 0 IDLE 4 SEARCHING 3 PATROLLING 3", "Scream Sniff Sniff Lose")]
    [InlineData("CHASING_PLAYER 0 ATTACKING 3", "")]
    [InlineData("CHASING_PLAYER 4 STUNNED 3", "Scream Pant")]
    public void The_player_hears_what_the_monster_is_doing(string about, string heard)
    {
        Put(1, 0);
        Seconds(0.5f);
        About(about);
        // Cuts off the prefix and the number of the variant, so MonsterHum2 would become Hum. The
        // order of the sounds counts as well as their names.
        Assert.Equal(heard, string.Join(' ', Ears.Words.Select(word => word["Monster".Length..].TrimEnd('1', '2', '3', '4'))));
        Assert.InRange(Ears.MostAtOnce, 0, 1);
    }

    [Fact]
    public void A_song_ends_by_itself_unless_the_monster_hears_something()
    {
        Put(1, 0);
        Seconds(0.5f);
        About("PATROLLING 2");
        // Single also checks that exactly one song has begun by now.
        var song = Ears.Words.Single();
        About("IDLE 1");
        Assert.Equal([song], Ears.Now);
        About("HEARD_FOOTSTEP 0");
        // The state has lasted only 0.02 s here, so the song must break off almost at once and
        // leave the gasp alone.
        Assert.Equal(["MonsterNotice"], Ears.Now);
    }

    [Fact]
    public void The_monster_never_sings_the_same_song_twice_in_a_row_and_rests_in_between()
    {
        Put(1, 0);
        Seconds(0.5f);
        About("PATROLLING 240");
        // Six to fifteen songs in 240 s means one in every 16 to 40 s on average, which leaves
        // room for the rests.
        Assert.InRange(Ears.Words.Count, 6, 15);
        // Pairs each song with the one after it; six songs give five pairs.
        Assert.All(Ears.Words.Zip(Ears.Words.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void From_afar_the_monster_is_silent_more_often_than_not()
    {
        Put(0, 18);
        Seconds(0.5f);
        About("PATROLLING 1200");
        // From near, the player would hear some fifty songs.
        Assert.InRange(Ears.Words.Count, 3, 32);
    }

    [Fact]
    public void A_player_whom_the_monster_soon_finds_again_is_hunted_without_another_scream()
    {
        Put(-5, 18);
        Wake();
        // The second number is the total of screams since the test began. The first sighting
        // brings one, a sighting after 3 more seconds adds none, and one after a further 9 seconds
        // adds the second.
        foreach (var (pause, screams) in new[] { (0, 1), (3, 1), (9, 2) })
        {
            Seconds(pause);
            var ahead = Monster.Transform.Position + Monster.Transform.Forward * 4;
            Until(() =>
            {
                // Worked out anew at each check, because the monster walks and turns in the
                // meantime.
                ahead = Monster.Transform.Position + Monster.Transform.Forward * 4;
                Put(ahead.X, ahead.Z);
                return States.LastOrDefault() == MonsterState.CHASING_PLAYER;
            }, 30);
            Put(-5, 18);
            Seconds(0.1f);
            Assert.Equal(screams, Ears.Words.Count(word => word.StartsWith("MonsterScream", StringComparison.Ordinal)));
            // Without this, a CHASING_PLAYER left over from this round could end the next round's
            // wait before the player is seen again.
            States.Clear();
        }
    }

    [Fact]
    public void Between_the_monsters_warning_and_its_first_step_there_is_a_second_to_hide()
    {
        Put(1, 0);
        Wake();
        Until(MonsterState.IDLE);
        Monster.RestrictViewAngle();
        Monster.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        // The narrowed view and the new direction are set before this, so that the step and not
        // the sight of the player rouses the monster.
        Step();
        Until(MonsterState.HEARD_FOOTSTEP);
        var stood = Monster.Transform.Position;
        Seconds(0.9f);
        Assert.Contains("MonsterNotice", Ears.Words);
        // Still on the same spot after 0.9 s and off it after 1.9 s, so the first step falls in
        // between.
        Assert.Equal(stood, Monster.Transform.Position);
        Seconds(1);
        Assert.NotEqual(stood, Monster.Transform.Position);
    }

    /// <summary>Behind a wall the player takes a step that the monster hears, another one while it sighs, and then stands still.</summary>
    [Fact]
    public void A_player_heard_a_second_time_is_looked_for_and_no_gasp_breaks_off_the_monsters_sigh()
    {
        Wall(new(-1, 1, -1), new(6, 2, 0.2f));
        Put(0, 0);
        Wake();
        Until(MonsterState.IDLE);
        var (sigh, next, last) = (0f, 0f, false);
        Until(() =>
        {
            // Adds up the frames in which the sigh sounds. If a gasp cut it short, the sum would
            // fall below the range checked at the end.
            if (Ears.Now.Contains("MonsterLose")) sigh += Clock.Delta;
            // The player steps every 2 s until HEARD_FOOTSTEP is among the states. The call that
            // finds it there still takes a step, the last one; after that only the hit is awaited.
            if (last || Clock.Time < next) return Player.Hitted;
            (next, last) = (Clock.Time + 2, States.Contains(MonsterState.HEARD_FOOTSTEP));
            Player.Move(new Vector3(0, 0.001f, 0));
            return false;
        }, 40);
        Assert.Equal(["MonsterNotice", "MonsterLose", "MonsterNotice"], Ears.Words.Where(word => word is "MonsterNotice" or "MonsterLose"));
        // The sigh's pitch varies a little, and so does its length.
        Assert.InRange(sigh, 2.2f, 2.6f);
    }

    [Fact]
    public void Music_plays_while_the_monster_walks_its_rounds_and_is_silent_during_the_hunt()
    {
        Get<MusicService>().PlayMusic(MusicPrefabs.GAME_THEME);
        Put(-5, 18);
        Wake();
        Until(MonsterState.PATROLLING);
        Seconds(4);
        Assert.True(Music);

        var seen = Monster.Transform.Position + Monster.Transform.Forward * 3;
        Put(seen.X, seen.Z);
        Until(MonsterState.CHASING_PLAYER);
        // With the player gone, the chase passes into PURSUE, which still belongs to the hunt, so
        // the music must be silent there too.
        Put(-5, 18);
        Until(MonsterState.PURSUE);
        Seconds(3.2f);
        Assert.False(Music);
        Until(MonsterState.PATROLLING);
        Seconds(1);
        Assert.True(Music);
    }

    /// <summary>Sends the monster's states, each for its seconds. The monster has no brain here that would change them.</summary>
    private void About(string what)
    {
        // The words come in pairs, a state and its seconds. An unknown state makes Enum.Parse
        // throw, and a missing number runs past the end of the array.
        var words = what.Split(' ');
        for (var i = 0; i < words.Length; i += 2)
        {
            House.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, Enum.Parse<MonsterState>(words[i])));
            // A zero becomes 0.02 s, so the game still runs on a little before the next state is
            // sent. That is how "CHASING_PLAYER 0 ATTACKING 3" tests a chase too short for a
            // scream.
            Seconds(MathF.Max(0.02f, float.Parse(words[i + 1])));
        }
    }

    /// <summary>Hears only the monster's voice, not its blows and steps.</summary>
    private sealed class Ear : ISoundBackend
    {
        /// <summary>
        /// The voice clips sounding at the moment, under the ids that Start gave out.
        /// </summary>
        private readonly Dictionary<int, string> _now = [];
        private int _last;

        public List<string> Words { get; } = [];
        public IEnumerable<string> Now => _now.Values;
        public int MostAtOnce { get; private set; }

        public int Start(AudioClip clip, Voice voice)
        {
            // Counts ignored clips too, so that each sound has an id of its own. End then finds
            // nothing to remove for an ignored one, which does no harm.
            _last++;
            var name = clip.Name.Split('/')[^1];
            if (!name.StartsWith("Monster", StringComparison.Ordinal) || name.Contains("Step") || name is "MonsterAttack" or "MonsterVictory") return _last;
            Words.Add(name);
            _now.Add(_last, name);
            // Taken right after the clip is added, so even a brief overlap shows.
            MostAtOnce = Math.Max(MostAtOnce, _now.Count);
            return _last;
        }

        public void Change(int id, Voice voice)
        {
        }

        public void End(int id) => _now.Remove(id);
    }
}
