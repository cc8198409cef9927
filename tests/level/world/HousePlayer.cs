using Noxel.Night;

namespace Noxel.Tests.Level.World;

/// <summary>Plays the whole game as a player does: looks at things and presses keys.</summary>
public sealed class HousePlayer(GameRun run)
{
    /// <summary>Starts a new game, and waits until the player can move.</summary>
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

    /// <summary>Puts the player where he can see and reach the thing, and turns him to it. Opens cupboards and takes tools that are in the way.</summary>
    public SceneObject LookAt(SceneObject thing)
    {
        var select = AppContext.Resolve<SelectService>();
        // The middle of a thing may be a gap, as between two bars. Then look a little beside it.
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
                // The thing may have moved with its drawer.
                return LookAt(thing);
            }
        }
        throw new InvalidOperationException($"There is no place from which the player sees {thing.Name} in {thing.Parent?.Name} at {thing.Transform.Position}");
    }

    /// <summary>Turns the player's view to the right and up, in degrees.</summary>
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

    /// <summary>Puts the player on a place on the floor and lets him look at a point.</summary>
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
