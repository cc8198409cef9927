namespace Noxel.Location;

/// <summary>A belt of rubber: small enough for a drawer, until the pump's wheels stretch it to its full size.</summary>
public sealed class Elastic : SceneComponent
{
    private Vector3 _slack;

    protected override void OnCreated() => _slack = Transform.LocalScale;

    protected override void OnUpdate()
    {
        var size = Object.InParents<PumpModel>() == null ? _slack : Vector3.One;
        if (Transform.LocalScale != size) Transform.LocalScale = size;
    }
}
