/*
 * Checks which waypoint the service picks for a position and which ones it offers for the
 * monster's rounds. Both tests share one room with four waypoints: one behind a wall, one in front
 * of it, one three metres up and one inactive.
 */
namespace Noxel.Tests.Level.Actors.Waypoints;

public sealed class WaypointTests() : RoomFixture("""
    <object name="pfWall" layer="12"><BoxCollider center="-1 1 2" size="10 2 0.2"/></object>
    <use template="World/Waypoint/pfWaypoint" name="BehindWall"><Transform position="-5 0 2.9"/></use>
    <use template="World/Waypoint/pfWaypoint" name="InRoom"><Transform position="-1 0 0.5"/></use>
    <use template="World/Waypoint/pfWaypoint" name="Upstairs"><Transform position="-5 3 1"/></use>
    <use template="World/Waypoint/pfWaypoint" name="Asleep" active="false"><Transform position="-5 0 0.9"/></use>
    """)
{
    /// <summary>
    /// An inactive waypoint can still be the nearest: Asleep lies 0.1 from (-5, 0, 1), while InRoom
    /// is more than 4 away.
    /// </summary>
    [Theory]
    [InlineData(-5, 0, 1, "Asleep")]
    [InlineData(0, 0, 1, "InRoom")]
    [InlineData(-5, 0, 3.5f, "BehindWall")]
    // No way leads there: the nearest waypoint on that floor counts.
    [InlineData(-9, 0, 3, "BehindWall")]
    [InlineData(-9, 3, 3, "Upstairs")]
    // On no floor at all, any waypoint will do.
    [InlineData(0, 9, 0, "BehindWall")]
    public void The_nearest_waypoint_is_the_one_with_the_shortest_way(float x, float y, float z, string name) =>
        Assert.Equal(name, Get<WaypointService>().FindNearestWaypointToPosition(new Vector3(x, y, z))?.Name);

    [Fact]
    public void The_monsters_rounds_lead_only_to_active_waypoints()
    {
        var service = Get<WaypointService>();
        Assert.Null(service.GetWayPointByName("Asleep"));
        // Four waypoints less the inactive one.
        Assert.Equal(3, service.Waypoints.Count);
        // The service has already been asked by now, so this also shows that it notices a later
        // change.
        House.GetControllers<WaypointController>().ForEach(waypoint => waypoint.Object.Active = false);
        Assert.Null(service.GetRandomWaypoint());
    }
}
