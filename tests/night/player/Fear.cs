namespace Noxel.Night;

/// <summary>What the player does when he is afraid of the monster: he runs, hides and keeps still until it is quiet again.</summary>
public sealed class Fear(Body body, Senses senses, Memory memory, Habits habits, Random chance)
{
    private const float Calm = 2.5f, HideWithin = 7, Longest = 60;

    /// <summary>What a player soon learns of the monster: its speed in metres a second, how far it strikes and hears, and the seconds that a shut door costs it.</summary>
    private const float Speed = 2.3f, Blow = 2.2f, Earshot = 4.5f, DoorTime = 1.4f;

    /// <summary>Metres to the monster beyond which the player dares to leave his hiding place.</summary>
    private const float GoneAway = 7;

    /// <summary>A place is a pocket, in which the monster can trap the player, if all ways out share so many first metres.</summary>
    private const float Pocket = 3;

    private readonly Dictionary<Vector3, bool> _pockets = [];
    private bool _hides;
    private Vector3? _refuge;

    /// <summary>The way to the refuge leads past the monster.</summary>
    private bool _cornered;

    public async Task Flee()
    {
        body.Hurries = true;
        _hides = chance.NextSingle() < habits.Hides;
        while (Clock.RealTime - senses.QuietSince < Calm)
        {
            var unseen = Clock.RealTime - senses.SeenAt;
            body.Creeps = habits.Sneaks && unseen > 2 && senses.Near > 6 && !senses.Heart;
            if (_hides && unseen > 0.8f && senses.Near > habits.Footfall && FindHidingPlace() is { } place && await Hide(place)) break;
            var replan = Clock.RealTime + 1.2f;
            // In a crawlway the player doesn't turn back so soon.
            body.Turns = () => Clock.RealTime > replan + (Body.Player.Mode == PlayerMode.SIT ? 4 : 0);
            if (FindRefuge() is not { } refuge) await body.Frame();
            else if (_cornered && unseen > 0.8f) await Cower();
            else if (!await body.WalkTo(refuge)) await body.Frame();
        }
        (body.Turns, body.Creeps, body.Hurries) = (null, false, false);
        body.LetGo();
    }

    /// <summary>The monster doesn't see the player and follows his steps. He can't get past it, so he stands still.</summary>
    private async Task Cower()
    {
        body.LetGo();
        await body.Crouch(true);
        var (seen, until) = (senses.SeenAt, Clock.RealTime + 2);
        while (senses.SeenAt == seen && Clock.RealTime < until) await body.Frame();
    }

    /// <summary>The monster is near but doesn't know of the player. He leaves before it comes, and runs where it can't hear him.</summary>
    public async Task Avoid()
    {
        if (!senses.Sees && senses.Approaches && senses.Near > habits.Footfall && chance.NextSingle() < habits.Hides && FindHidingPlace() is { } place && await Hide(place)) return;
        var until = Clock.RealTime + 2;
        (body.Turns, body.Creeps, body.Hurries) = (() => Clock.RealTime > until || senses.Danger || senses.Gasps, IsUnheard, true);
        if (FindRefuge() is not { } refuge || !await body.WalkTo(refuge)) await body.Frame();
        (body.Turns, body.Creeps, body.Hurries) = (null, false, false);
        body.LetGo();
    }

    /// <summary>True if the monster doesn't know of the player but could hear him walk, so that he should creep.</summary>
    private bool IsUnheard => habits.Sneaks && !senses.Danger && !senses.Sees && senses.Near < Earshot;

    /// <summary>The player stands still while the monster listens for steps.</summary>
    public async Task KeepStill()
    {
        body.LetGo();
        while (senses.Gasps) await body.Frame();
        await body.Wait(0.4f);
    }

    public async Task TapFree()
    {
        body.LetGo();
        while (AppContext.Resolve<TrapService>().CurrentTrapController != null)
        {
            body.Hold(Key.E, true);
            await body.Wait(habits.TapSeconds / 2);
            body.Hold(Key.E, false);
            await body.Wait(habits.TapSeconds / 2);
        }
    }

    /// <summary>Waits in a hiding place until the monster has gone away. The player doesn't stay longer, since it comes back and searches hiding places.</summary>
    public async Task WaitInside()
    {
        var (since, near) = (Clock.RealTime, Clock.RealTime);
        while (Body.Player.HiddenInSafePlace && Clock.RealTime - since < Longest && (Clock.RealTime - since < 3 || Clock.RealTime - near < 1.5f))
        {
            await body.Frame();
            if (senses.Heart || senses.Near < GoneAway) near = Clock.RealTime;
        }
        if (!Body.Player.HiddenInSafePlace) return;
        await body.Strike(Key.E);
        await body.Wait(0.3f);
    }

    private async Task<bool> Hide(SafePlaceController place)
    {
        var seen = senses.SeenAt;
        (body.Turns, body.Creeps) = (() => senses.SeenAt > seen, IsUnheard);
        var there = await body.LookAt(place);
        body.Turns = null;
        if (!there || !Body.Offers.Contains(MenuItemType.ENTER_CUPBOARD))
        {
            _hides = false;
            return false;
        }
        await body.Strike(Key.E);
        await body.Wait(0.3f);
        if (!Body.Player.HiddenInSafePlace) return false;
        await WaitInside();
        return true;
    }

    private SafePlaceController? FindHidingPlace() => memory.HidingPlaces
        .Where(place => place.ExitPosition is { } exit && body.Way(exit.Coords) is { } way && way < HideWithin && !senses.IsGivenAway(exit.Coords) && IsOutOfEarshot(exit.Coords, way))
        .MinBy(place => Vector3.Distance(place.Transform.Position, Body.Feet));

    /// <summary>The best place that the player reaches before the monster can cut him off. The last choice counts more: changing his mind gets him nowhere.</summary>
    private Vector3? FindRefuge()
    {
        var (best, score) = (default(Vector3?), float.MinValue);
        foreach (var place in Refuges.Append(_refuge ?? Body.Feet))
        {
            if (body.Way(place) is not { } way || way < 1.5f) continue;
            var delay = body.Delay;
            var trapped = Pitfalls.LieOn(body.Path, body.Traps());
            var margin = Margin([.. body.Path]) - delay;
            // To be a second ahead of the monster is enough. Beyond that, only the distance from it counts.
            var value = Math.Clamp(margin, -3, 1) * 10 + MathF.Min(senses.Known is { } monster ? body.Way(monster, place) ?? 25 : way, 25)
                + (place == _refuge ? 5 : 0) - (trapped ? 15 : 0) - (IsPocket(place) ? 20 : 0)
                + chance.NextSingle() * (chance.NextSingle() < habits.Plans ? 2 : 9);
            if (value > score) (best, score, _cornered) = (place, value, margin < 0);
        }
        return _refuge = best;
    }

    /// <summary>True for a dead end: the player would have to come back the same way.</summary>
    private bool IsPocket(Vector3 place)
    {
        var spot = new Vector3(MathF.Round(place.X), MathF.Round(place.Y), MathF.Round(place.Z));
        if (_pockets.TryGetValue(spot, out var known)) return known;
        var exits = Body.House.Object.AllInChildren<RoomPrefabModel>().Select(Middle).OfType<Vector3>()
            .Select(room => body.Way(place, room) > Pocket * 2 ? Along(body.WholePath, Pocket) : null).OfType<Vector3>().ToArray();
        return _pockets[spot] = exits.Length > 0 && exits.All(exit => Vector3.Distance(exit, exits[0]) < Pocket / 2);
    }

    private static Vector3? Along(IReadOnlyList<Vector3> way, float metres)
    {
        for (var i = 1; i < way.Count; i++)
        {
            var length = Vector3.Distance(way[i - 1], way[i]);
            if (length >= metres) return Vector3.Lerp(way[i - 1], way[i], metres / length);
            metres -= length;
        }
        return null;
    }

    /// <summary>Places to flee to: hiding places that the player knows, all rooms, and any floor around him.</summary>
    private IEnumerable<Vector3> Refuges => memory.HidingPlaces.Select(place => place.ExitPosition!.Coords)
        .Concat(Body.House.Object.AllInChildren<RoomPrefabModel>().Select(Middle).OfType<Vector3>())
        .Concat(Reach.FloorsAround(Body.Feet + new Vector3(0, 1, 0), 4, 8, 2));

    /// <summary>By how many seconds the player passes each point of the way before the monster can be there. The worst point counts.</summary>
    private float Margin(Vector3[] way)
    {
        if (senses.Known is not { } monster) return 4;
        var (walked, margin) = (0f, 4f);
        for (var i = 1; i < way.Length && walked < 14; i++)
        {
            var length = Vector3.Distance(way[i - 1], way[i]);
            for (var along = MathF.Min(1, length); along <= length; along += 2)
            {
                var point = Vector3.Lerp(way[i - 1], way[i], along / length);
                var its = MathF.Max(0, (body.Way(monster, point) ?? 20) - Blow) / senses.Pace;
                margin = MathF.Min(margin, its - (walked + along) / Speed - Body.ShutDoors(way[..(i + 1)]) * DoorTime);
            }
            walked += length;
        }
        return margin;
    }

    public static Vector3? Middle(RoomPrefabModel room) => room.Object.Get<RoomShape>() is { Areas: [var area, ..] }
        && Nav.Nearest(room.Transform.ToWorld(area.Center with { Y = area.Min.Y + 0.1f }), 1.5f, new NavFilter { Agent = "Humanoid" }, out var floor) ? floor : null;

    /// <summary>The monster searches hiding places where it has heard the player, so it must be far away when he gets there.</summary>
    private bool IsOutOfEarshot(Vector3 place, float way) =>
        senses.Known is not { } monster || body.Way(monster, place) is not { } its || its - way / Speed * senses.Pace > habits.Footfall;
}
