using System.Numerics;
using Engine;

namespace Noxel.Location;

/// <summary>How the hand holds a tool that would show it only its edge.</summary>
public sealed class HandPose : SceneComponent
{
    /// <summary>Seen from the hand, in degrees. By itself it fits what was made lying flat.</summary>
    public Vector3 Rotation { get; private set; } = new(-18, -87, -59);
}
