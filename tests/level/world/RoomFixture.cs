namespace Noxel.Tests.Level.World;

/// <summary>A room in which the player stands in the middle and looks along the z axis.</summary>
public abstract class RoomFixture : LevelFixture
{
    protected RoomFixture(string things) : base($"""
        <object name="pfFloor" layer="12" tag="Ground"><BoxCollider center="0 -0.1 0" size="12 0.2 12"/></object>
        {things}
        """)
    {
        Player = Spawn("player", Vector3.Zero).RequireComponent<PlayerController>();
        Player.Spawn(new Position(0, 0, 0));
    }

    protected PlayerController Player { get; }
    protected static ToolService Tools => Get<ToolService>();

    /// <param name="prefabId">The id of the template in the game data.</param>
    protected SceneObject Spawn(string prefabId, Vector3 place)
    {
        var (thing, error) = Wait(Get<LocationObjectCreateService>().CreateObjectByPrefabId(LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId(prefabId)
            .SetPosition(new Position(place.X, place.Y, place.Z))
            .SetWorldPosition(true)
            .Build()));
        Assert.Null(error);
        Frames(2);
        return thing!;
    }

    protected T Spawn<T>(string prefabId, Vector3 place = default) where T : class => Spawn(prefabId, place).RequireComponent<T>();

    protected T Taken<T>(string prefabId) where T : class, IToolController
    {
        var tool = Spawn<T>(prefabId);
        Tools.Take(tool);
        return tool;
    }

    protected IToolController Taken(string prefabId) => Taken<DefaultToolObjectController>(prefabId);

    /// <summary>Uses the tool in the player's hand, and waits until the hand has reached the thing.</summary>
    protected void Use(IToolUsable thing)
    {
        Tools.Use(thing);
        Seconds(0.6f);
    }

    /// <summary>Collects the names of all events that are dispatched after this call.</summary>
    protected static List<string> Heard(GameEventDispatcher dispatcher)
    {
        List<string> heard = [];
        dispatcher.AddAllEventListener(evt => heard.Add(evt.Name));
        return heard;
    }
}
