/*
 * Keeps one sensor for each sense and hands it out by type, so that the monster's body can ask it
 * for a place through Check. Init fills the table and has to run before the first question.
 */
namespace Noxel.Monster;

public enum SensorType
{
    VISION = 0,
    HEARING = 1,
    FOOTSTEPS = 2,
}

public interface IMonsterSensor
{
    /// <summary>Where the monster perceives something; null if it perceives nothing.</summary>
    Vector3? Check();
}

/// <summary>The monster's eyes and ears.</summary>
public sealed class MonsterSensorManager
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<MonsterSensorManager>();

    private readonly Dictionary<SensorType, IMonsterSensor> _sensors = [];

    public void Init(MonsterController monster)
    {
        Add(SensorType.VISION, new VisionSensor(monster));
        Add(SensorType.HEARING, new HearingSensor(monster));
        Add(SensorType.FOOTSTEPS, new HearingFootstepsSensor(monster));
    }

    /// <summary>
    /// The sensor gets its services before it is stored. A second one of the same type throws, so
    /// Init can't run twice on one manager.
    /// </summary>
    public void Add(SensorType type, IMonsterSensor sensor) => _sensors.Add(type, AppContext.Inject(sensor));

    /// <summary>
    /// A missing sensor gives a warning and null, which MonsterController.Sense passes on as
    /// "nothing perceived".
    /// </summary>
    public IMonsterSensor? RequireSensor(SensorType type)
    {
        if (_sensors.TryGetValue(type, out var sensor)) return sensor;
        _logger.Warn($"Trying to Require sensor with type {type}");
        return null;
    }
}

public sealed class HearingSensor(MonsterController monster) : IMonsterSensor
{
    /// <summary>
    /// Read once, when the sensor is built, so the monster needs its model before that.
    /// </summary>
    private readonly float _hearingDistance = monster.HearingObjectsDistance;
    [Inject] private NoizeWorldService _noizeWorldService = null!;

    public Vector3? Check() => _noizeWorldService.CheckNoize(monster, _hearingDistance);
}

public sealed class HearingFootstepsSensor(MonsterController monster) : IMonsterSensor
{
    [Inject] private FootstepsNoizeWorldService _footstepsNoizeWorldService = null!;

    public Vector3? Check() => _footstepsNoizeWorldService.CheckNoize(monster);
}
