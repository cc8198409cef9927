/*
 * Gives access to the player's position and eyes. The camera object is searched for at first use,
 * even if inactive, and then kept; Position is made anew from the transform at each read.
 */
using Engine;
using Noxel.Core.Model;
using Noxel.Location;
using ZelkCommons.Extension;

namespace Noxel.Player;

/// <summary>The player's body.</summary>
public sealed class PlayerController : WorldObjectController<PlayerModel>
{
    private SceneObject? _mainCameraContainer;

    public Position Position => new(Transform);

    /// <summary>The eyes.</summary>
    public SceneObject MainCameraContainer => _mainCameraContainer ??= Object.RequireChildRecursive("MainCamera", includeNotActive: true);
}
