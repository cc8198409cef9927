using Noxel.Night;

namespace Noxel.Tests.Level.World;

/// <summary>Plays a whole game with the player's own eyes and keys.</summary>
public sealed class HousePlayer(GameRun run)
{
    /// <summary>A new game, up to the first free step in the house.</summary>
    public void BeginNight(LevelDifficulty level)
    {
        if (!GameRun.Started)
        {
            run.WaitForMenu();
        }
        var begun = false;
        AppContext.Resolve<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => begun = true);
        AppContext.Resolve<SessionService>().CreateSession(AppContext.Resolve<SessionBuilder>().Build(new GameSettings { LevelDifficulty = level }));
        run.WaitFor(() => begun);
    }

    /// <summary>Goes where the thing is in reach and in sight, and turns to it. A cupboard before it is opened, what lies on it taken.</summary>
    public SceneObject LookAt(SceneObject thing)
    {
        var select = AppContext.Resolve<SelectService>();
        // Straight ahead one may look between two bars.
        foreach (var aside in new[] { 0, 0.07f })
        {
            var middle = (thing.InChildren<Renderer>()?.Bounds ?? thing.InChildren<Collider>()!.Bounds).Center;
            foreach (var floor in Reach.FloorsAround(middle))
            {
                Face(floor, middle + Vector3.Normalize(new Vector3(middle.Z - floor.Z, 0, floor.X - middle.X)) * aside);
                if (select.Selected?.Target == thing) return thing;
                if (select.Selected is not { } cover || !Hides(cover)) continue;
                Strike(Key.E);
                run.Frames(60);
                // It may have moved with its drawer.
                return LookAt(thing);
            }
        }
        throw new InvalidOperationException($"Nobody can look at {thing.Name} in {thing.Parent?.Name} at {thing.Transform.Position}");
    }

    /// <summary>The eyes go that many degrees to the right and up.</summary>
    public void Slip(float right, float up)
    {
        var player = AppContext.Resolve<PlayerService>().Player!;
        player.SetRotation(0, player.Transform.Euler.Y + right, 0);
        player.CameraLocalRotation *= Angles.FromEuler(-up, 0, 0);
        run.Frames(2);
    }

    public void Strike(Key key, int frames = 2)
    {
        run.Hands.Press(key);
        run.Frames(frames);
        run.Hands.Release(key);
        run.Frames(3);
    }

    /// <summary>Stands there and looks at a point.</summary>
    public void Face(Vector3 floor, Vector3 point)
    {
        var player = AppContext.Resolve<PlayerService>().Player!;
        player.SetPosition(new Position(floor.X, floor.Y, floor.Z));
        var look = Angles.ToEuler(Angles.Look(point - player.MainCameraContainer.Transform.Position));
        player.SetRotation(0, look.Y, 0);
        player.CameraLocalRotation = Angles.FromEuler(look.X, 0, 0);
        run.Frames(2);
    }

    private static bool Hides(ISelectable cover) => cover is IToolController or StateObjectController { ObjectType: WorldObjectType.LOCKER or WorldObjectType.FRIDGE, ObjectState: ObjectState.CLOSE };
}
