/*
 * Ties the general world object controller to WaypointModel and adds no behaviour of its own.
 */
using Noxel.Location;

namespace Noxel.Monster;

public sealed class WaypointController : WorldObjectController<WaypointModel>;
