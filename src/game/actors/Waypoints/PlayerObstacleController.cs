using Noxel.Location;
using Noxel.Location.Model;

namespace Noxel.Player;

/// <summary>A low place that only a crouching player passes.</summary>
public sealed class PlayerObstacleController : WorldObjectController<PrefabModel>;
