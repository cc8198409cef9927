namespace Noxel.Tests.Level.Actors.Monster;

/// <summary>What one knows of the monster with closed eyes.</summary>
public sealed class VoiceTests() : HuntFixture("""
    <use template="World/Waypoint/pfWaypoint" name="Waypoint1"><Transform position="-4 0 -4"/></use>
    <use template="World/Waypoint/pfWaypoint" name="Waypoint2"><Transform position="4 0 9"/></use>
    """)
{
    protected override ISoundBackend Sound { get; } = new Ear();

    private static bool Music =>
        Get<AudioService>().Object.AllInChildren<SoundSource>().Any(source => source.Playing && source.Clip?.Name == "sndAmbientTheme");

    private Ear Ears => (Ear)Sound;

    [Fact]
    public void It_says_one_thing_at_a_time_and_forgets_the_hunt_over_night()
    {
        Put(1, 4);
        Wake();
        Until(() => Player.Dead);
        Assert.Contains("MonsterScream", Ears.Words);

        Get<PlayerService>().Revive();
        Player.Spawn(new Position(-5, 0, 18));
        Monster.Spawn(new Position(Lair.X, Lair.Y, Lair.Z));
        Wake();
        Until(MonsterState.PATROLLING);
        Seconds(40);
        Assert.DoesNotContain("MonsterLose", Ears.Words);
        Assert.Contains(Ears.Words, word => word.StartsWith("MonsterHum", StringComparison.Ordinal));
        Assert.Equal(1, Ears.MostAtOnce);
    }

    [Fact]
    public void Whom_it_finds_again_soon_it_greets_without_a_scream()
    {
        Put(-5, 18);
        Wake();
        foreach (var (pause, screams) in new[] { (0, 1), (3, 1), (9, 2) })
        {
            Seconds(pause);
            var ahead = Monster.Transform.Position + Monster.Transform.Forward * 4;
            Until(() =>
            {
                ahead = Monster.Transform.Position + Monster.Transform.Forward * 4;
                Put(ahead.X, ahead.Z);
                return States.LastOrDefault() == MonsterState.CHASING_PLAYER;
            }, 30);
            Put(-5, 18);
            Seconds(0.1f);
            Assert.Equal(screams, Ears.Words.Count(word => word == "MonsterScream"));
            States.Clear();
        }
    }

    [Fact]
    public void Between_its_warning_and_its_first_step_there_is_a_second_to_hide()
    {
        Put(1, 0);
        Wake();
        Until(MonsterState.IDLE);
        Monster.RestrictViewAngle();
        Monster.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        Step();
        Until(MonsterState.HEARD_FOOTSTEP);
        var stood = Monster.Transform.Position;
        Seconds(0.9f);
        Assert.Contains("MonsterNotice", Ears.Words);
        Assert.Equal(stood, Monster.Transform.Position);
        Seconds(1);
        Assert.NotEqual(stood, Monster.Transform.Position);
    }

    [Fact]
    public void Music_plays_while_it_walks_its_rounds_and_leaves_the_hunt_to_the_ears()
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
        Put(-5, 18);
        Until(MonsterState.PURSUE);
        Seconds(3.2f);
        Assert.False(Music);
        Until(MonsterState.PATROLLING);
        Seconds(1);
        Assert.True(Music);
    }

    /// <summary>Listens to the throat alone: blows and steps are heard beside it.</summary>
    private sealed class Ear : ISoundBackend
    {
        private readonly HashSet<int> _now = [];
        private int _last;

        public List<string> Words { get; } = [];
        public int MostAtOnce { get; private set; }

        public int Start(AudioClip clip, Voice voice)
        {
            _last++;
            var name = clip.Name.Split('/')[^1];
            if (!name.StartsWith("Monster", StringComparison.Ordinal) || name.Contains("Step") || name is "MonsterAttack" or "MonsterVictory") return _last;
            Words.Add(name);
            _now.Add(_last);
            MostAtOnce = Math.Max(MostAtOnce, _now.Count);
            return _last;
        }

        public void Change(int id, Voice voice)
        {
        }

        public void End(int id) => _now.Remove(id);
    }
}
