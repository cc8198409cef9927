using System.Diagnostics;
using System.Numerics;
using Engine;
using Noxel.Core.Model;
using Noxel.Location;
using Noxel.Player;
using Noxel.Tests.Shell;

namespace Noxel.Tests.World;

/// <summary>Plays a whole game with the player's own eyes and keys.</summary>
public sealed class HousePlayer(GameRun run)
{
    private SceneObject? _aim;

    /// <summary>Goes where the thing is in reach and in sight, and turns to it.</summary>
    public SceneObject LookAt(SceneObject thing)
    {
        var player = AppContext.Resolve<PlayerService>();
        var middle = (thing.InChildren<Renderer>()?.Bounds ?? thing.InChildren<Collider>()!.Bounds).Center;
        (_aim ??= new SceneObject("aim")).Transform.Position = middle;
        for (var away = 0.7f; away < 2.4f; away += 0.3f)
        {
            for (var turn = 0; turn < 360; turn += 30)
            {
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
                var beside = middle + new Vector3(sin, 0, cos) * away;
                if (!Nav.Nearest(beside with { Y = middle.Y - 1 }, 1.2f, new NavFilter { Agent = "Humanoid" }, out var floor)) continue;
                player.Player!.SetPosition(new Position(floor.X, floor.Y, floor.Z));
                player.Player.LookAtOnObject(_aim);
                player.RotateUntilAligned(_aim, 20).Done();
                run.Frames(25);
                if (AppContext.Resolve<SelectService>().Selected?.Target == thing) return thing;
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
}
