using System.Diagnostics;
using System.Numerics;
using Engine;
using Noxel.Core.Model;
using Noxel.Location;
using Noxel.Location.Model;
using Noxel.Menu.UI;
using Noxel.Player;
using Noxel.Session;
using Noxel.Session.Service;
using Noxel.Settings.Model;
using Noxel.Tests.Shell;
using ZelkCommons.Extension;

namespace Noxel.Tests.World;

/// <summary>Plays a whole game with the player's own eyes and keys.</summary>
public sealed class HousePlayer(GameRun run)
{
    /// <summary>A new game, up to the first free step in the house.</summary>
    public void BeginNight(LevelDifficulty level)
    {
        if (!GameRun.Started)
        {
            run.WaitForStart();
            Until(() => Scenes.FindFirst<MainMenuPanel>() != null);
            run.Frames(100);
        }
        var begun = false;
        AppContext.Resolve<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => begun = true);
        AppContext.Resolve<SessionService>().CreateSession(AppContext.Resolve<SessionBuilder>().Build(new GameSettings { LevelDifficulty = level }));
        Until(() => begun);
    }

    /// <summary>Goes where the thing is in reach and in sight, and turns to it. A cupboard before it is opened, what lies on it taken.</summary>
    public SceneObject LookAt(SceneObject thing)
    {
        var select = AppContext.Resolve<SelectService>();
        var opened = new HashSet<ISelectable>();
        // Straight ahead one may look between two bars.
        foreach (var aside in new[] { 0, 0.07f })
        {
            for (var away = 0.7f; away < 2.4f; away += 0.3f)
            {
                for (var turn = 0; turn < 360; turn += 30)
                {
                    var middle = (thing.InChildren<Renderer>()?.Bounds ?? thing.InChildren<Collider>()!.Bounds).Center;
                    var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
                    var beside = middle + new Vector3(sin, 0, cos) * away;
                    if (!Nav.Nearest(beside with { Y = middle.Y - 1 }, 1.2f, new NavFilter { Agent = "Humanoid" }, out var floor)) continue;
                    Face(floor, middle + new Vector3(cos, 0, -sin) * aside);
                    if (select.Selected?.Target != thing && select.Selected is { } cover && Hides(cover) && opened.Add(cover))
                    {
                        Strike(Key.E);
                        run.Frames(60);
                    }
                    if (select.Selected?.Target == thing) return thing;
                }
            }
        }
        throw new InvalidOperationException($"Nobody can look at {thing.Name}");
    }

    public void Strike(Key key)
    {
        run.Hands.Press(key);
        run.Frames(2);
        run.Hands.Release(key);
        run.Frames(3);
    }

    /// <summary>Loading goes on beside the frames, so on a busy machine it takes more of them.</summary>
    public void Until(Func<bool> done)
    {
        var time = Stopwatch.StartNew();
        while (!run.Until(done)) Assert.True(time.Elapsed.TotalMinutes < 2, run.Log);
    }

    private static bool Hides(ISelectable cover) => cover is IToolController or StateInteractObjectController { ObjectType: WorldObjectType.LOCKER, ObjectState: ObjectState.CLOSE };

    private void Face(Vector3 floor, Vector3 point)
    {
        var player = AppContext.Resolve<PlayerService>().Player!;
        player.SetPosition(new Position(floor.X, floor.Y, floor.Z));
        var look = Angles.ToEuler(Angles.Look(point - player.MainCameraContainer.Transform.Position));
        player.SetRotation(0, look.Y, 0);
        player.CameraLocalRotation = Angles.FromEuler(look.X, 0, 0);
        run.Frames(2);
    }
}
