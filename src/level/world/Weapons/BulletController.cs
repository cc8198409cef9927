namespace Noxel.Location;

/// <summary>A bullet or stone that flies ahead until it hits something solid.</summary>
public sealed class BulletController : WorldObjectController<BulletModel>
{
    private const string StunId = "bullet";
    private const float LifeTime = 5;
    private const float Force = 300;
    private const string HitSound = "Audio/Sound/ToolDropLight";
    private const float HitSoundTime = 1;

    /// <summary>The noise of a stone, which draws the monster to the place that it hits.</summary>
    private const float HitNoize = 1;

    private readonly PromiseTimer _timer = new();
    [Inject] private DescriptorCollection<StunDescriptor> _stunDescriptors = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private Body? _body;
    private Vector3 _direction;

    public BulletType BulletType => Model.BulletType;
    public int StunTime => _stunDescriptors.Require(StunId).Duration;

    public override void Init(BulletModel model)
    {
        base.Init(model);
        _body = Object.Get<Body>();
    }

    public void SetDirection(Vector3 direction)
    {
        _direction = direction;
        _timer.WaitFor(LifeTime).Done(Destroy);
    }

    public void Destroy() => Destroy(Object);

    protected override void OnPhysicsStep()
    {
        _timer.Tick(Clock.Delta);
        _body?.AddForce(_direction * Force);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        // The bullet flies through triggers and through the player who shot it.
        if (other.IsTrigger || other.Object.Layer == (int)WorldLayers.PLAYER) return;
        other.Object.Get<IBulletHitTarget>()?.HitByBullet(BulletType, StunTime);
        SoundHit();
        // The house dispatches the noise, since the stone itself is about to be destroyed.
        if (BulletType == BulletType.ROCK) _world.Require().Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, HitNoize, Transform.Position));
        Destroy();
    }

    /// <summary>The sound is left behind, so that it doesn't end with the bullet.</summary>
    private void SoundHit()
    {
        if (Object.InChildren<SoundExtensionComponent>() is not { } sound) return;
        sound.Transform.SetParent(Transform.Parent, true);
        sound.PlaySound(HitSound);
        Tween.Delay(sound, HitSoundTime).Then(() => Destroy(sound.Object));
    }
}
