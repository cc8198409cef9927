namespace Engine;

internal sealed class PhysicsSystem : HostSystem
{
    public override void End() => Physics.Held = false;
}
