/*
 * Leads the monster round a table or a cupboard and checks that it turns back to catch the player.
 * Each check in the last Until measures the monster's bearing about the furniture, steers the
 * player to the next corner and ends the chase on a hit. The angles summed up there are judged
 * afterwards.
 */
namespace Noxel.Tests.Level.Actors.Monster;

/// <summary>A player who is faster than the monster keeps a piece of furniture between himself and it.</summary>
public sealed class RoundTripTests() : HuntFixture("""
    <object name="pfTable" layer="13"><BoxCollider center="-2.4 0.4 0" size="2 0.8 2"/></object>
    <object name="pfCupboard" layer="13"><BoxCollider center="3 1.1 0" size="1.6 2.2 1.6"/></object>
    """)
{
    [Theory]
    [InlineData(-2.4f, 1.6f)]
    [InlineData(3, 1.4f)]
    public void A_player_who_leads_the_monster_round_and_round_meets_it_from_the_other_side(float middle, float aside)
    {
        Vector3[] corners = [new(middle - aside, 0, -aside), new(middle - aside, 0, aside), new(middle + aside, 0, aside), new(middle + aside, 0, -aside)];
        var next = 1;
        Put(corners[0].X, corners[0].Z);
        Monster.Spawn(new Position(corners[3].X, 0, corners[3].Z));
        Monster.Transform.Rotation = Angles.Look(-Vector3.UnitX);
        Wake();
        Monster.RestrictViewAngle();
        Until(MonsterState.CHASING_PLAYER);
        var (turned, furthest, before) = (0f, 0f, Bearing(Monster.Transform));
        Until(() =>
        {
            var bearing = Bearing(Monster.Transform);
            // The remainder keeps the step across 180 degrees small: from 179 to -179 counts as 2,
            // not as -358.
            turned += MathF.IEEERemainder(bearing - before, 360);
            (before, furthest) = (bearing, MathF.Max(furthest, turned));
            var way = corners[next] - Player.Transform.Position;
            if (way.Length() < 0.3f) next = (next + 1) % corners.Length;
            Player.SetRotation(0, Angles.ToEuler(Angles.Look(way with { Y = 0 })).Y, 0);
            // The player walks on only while he is less than 150 degrees ahead. From the starting
            // corners, -135 - 135 + 720 leaves 90, so he walks.
            if ((Bearing(Player.Transform) - bearing + 720) % 360 < 150) Player.Move(new Vector3(0, 0.045f, 0));
            return Player.Hitted;
        }, 60);
        Assert.InRange(furthest, 360, 720);
        // The hit has to come 90 to 300 degrees back from the furthest point, which proves that
        // the monster reversed.
        Assert.InRange(turned, furthest - 300, furthest - 90);

        float Bearing(Transform who) => float.RadiansToDegrees(MathF.Atan2(who.Position.X - middle, who.Position.Z));
    }
}
