namespace Noxel.Monster;

/// <summary>The monster's body and senses. What differs from level to level comes from the session.</summary>
public sealed class MonsterModel : PrefabModel
{
    public float MoveSpeed { get; private set; }
    public float XRotateSpeed { get; private set; }

    /// <summary>The whole cone in which the monster sees, in degrees.</summary>
    public float ViewAngle { get; private set; }

    /// <summary>The cone while the monster looks around on the spot, in degrees.</summary>
    public float ExtendedViewAngle { get; private set; } = 360;
    public float ViewDistance { get; private set; }
    public float AttackDistance { get; private set; }

    /// <summary>The monster sees from here, in the direction in which the head points.</summary>
    public SceneObject MonsterHead { get; private set; } = null!;
    public float HearingPlayerDistance { get; private set; }
    public float HearingObjectsDistance { get; private set; }

    /// <summary>How many traps the monster may still set.</summary>
    public int TrapsCount { get; set; }
    public float HeartbeatDistance { get; private set; }
    public float StunDuration { get; private set; }

    /// <summary>Whether traps and bullets stop the monster.</summary>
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
