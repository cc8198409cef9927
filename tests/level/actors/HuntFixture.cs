namespace Noxel.Tests.Level.Actors;

/// <summary>A long hall. The monster stands at its near end and looks along it.</summary>
public abstract class HuntFixture : RoomFixture
{
    protected static readonly Vector3 Lair = new(0, 0, -4);

    protected HuntFixture(string things = "") : base($"""
        <object name="pfHall" layer="12" tag="Ground"><BoxCollider center="0 -0.1 13" size="12 0.2 14"/></object>
        {things}
        """)
    {
        Monster = Spawn<MonsterController>("monster", Lair);
        Monster.Spawn(new Position(Lair.X, Lair.Y, Lair.Z));
        House.AddListener<MonsterStateEvent>(MonsterStateEvent.CHANGED, evt =>
        {
            if (States.LastOrDefault() != evt.MonsterState) States.Add(evt.MonsterState);
        });
    }

    protected MonsterController Monster { get; }

    /// <summary>All states of the monster so far.</summary>
    protected List<MonsterState> States { get; } = [];

    protected (bool, bool, bool, bool) Held =>
        (Player.IsMovementLocked, Player.IsRotationLocked, Player.AnimationPlaying, Monster.IsMovementLocked);

    protected void Put(float x, float z) => Player.SetPosition(new Position(x, 0, z));

    protected static void Wall(Vector3 centre, Vector3 size)
    {
        var wall = new SceneObject("wall");
        wall.Transform.Position = centre;
        wall.Add<BoxCollider>().Size = size;
    }

    /// <summary>Gives the monster its brain.</summary>
    protected static void Wake() => Get<MonsterService>().InitMonster();

    protected void Until(Func<bool> done, float seconds = 20) =>
        Assert.True(Host.RunUntil(done, seconds), $"Still {string.Join(", ", States)} at {Monster.Transform.Position}, player at {Player.Transform.Position}");

    protected void Until(MonsterState state, float seconds = 20) => Until(() => States.LastOrDefault() == state, seconds);

    /// <summary>Stops the world for a while, as a dialog does.</summary>
    protected void Pause()
    {
        Clock.TimeScale = 0;
        Seconds(3);
        Clock.TimeScale = 1;
    }

    /// <summary>Lets the player take a tiny step, which can be heard.</summary>
    protected void Step()
    {
        Seconds(0.25f);
        Player.Move(new Vector3(0, 0.001f, 0));
    }
}
