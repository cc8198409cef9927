using Noxel.Location;

namespace Noxel.Monster;

/// <summary>The monster's body: it carries out what its brain decides.</summary>
public sealed class MonsterController : WorldObjectController<MonsterModel>;
