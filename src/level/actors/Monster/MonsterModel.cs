namespace Noxel.Monster;

/// <summary>The monster's body and senses. The numbers come from the session.</summary>
public sealed class MonsterModel : PrefabModel
{
    public float MoveSpeed { get; private set; }
    public float XRotateSpeed { get; private set; }

    /// <summary>The whole cone, in degrees.</summary>
    public float ViewAngle { get; private set; }

    /// <summary>The cone while it looks around on the spot.</summary>
    public float ExtendedViewAngle { get; private set; } = 360;
    public float ViewDistance { get; private set; }
    public float AttackDistance { get; private set; }

    /// <summary>It sees from here, and in this direction.</summary>
    public SceneObject MonsterHead { get; private set; } = null!;
    public float HearingPlayerDistance { get; private set; }
    public float HearingObjectsDistance { get; private set; }

    /// <summary>That it may still set.</summary>
    public int TrapsCount { get; set; }
    public float HeartbeatDistance { get; private set; }
    public float StunDuration { get; private set; }

    /// <summary>By traps and by bullets.</summary>
    public bool CanBeLocked { get; private set; }

    public void Init(MonsterSessionModel monster)
    {
        MoveSpeed = monster.Speed;
        XRotateSpeed = monster.RotateSpeed;
        ViewAngle = monster.ViewAngle;
        ViewDistance = monster.ViewDistance;
        AttackDistance = monster.AttackDistance;
        HearingPlayerDistance = monster.HearingPlayer;
        HearingObjectsDistance = monster.HearingObject;
        TrapsCount = monster.TrapCount;
        HeartbeatDistance = monster.HeartbeatDistance;
        StunDuration = monster.StunDuration;
        CanBeLocked = monster.CanBeLocked;
    }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.MONSTER;
}
