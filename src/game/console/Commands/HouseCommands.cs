/*
 * Finds tools and things in the loaded house and changes its monster, cupboards, candles and
 * tasks. Most commands run through InHouse, which checks the permission and hands over a world
 * whose Player isn't null; pin and types need only the permission. The two search commands share
 * ShowWay, and the two monster commands share SetMonster.
 */
namespace Noxel.Console;

/// <summary>Commands that find and change what is in the house.</summary>
public static partial class ConsoleCommandFactory
{
    /// <summary>
    /// The candles are found by name, from pfCandleWall_1 to pfCandleWall_9, so this must match the
    /// numbers in the house. A number without a candle is skipped.
    /// </summary>
    private const int CandleCount = 9;

    /// <summary>
    /// Looks among inactive tools, too, because onlyActive is false.
    /// </summary>
    [ConsoleMethod("find", "Show the way to a tool")]
    public static void FindTool([ToolInHouse] string toolId) => InHouse(world =>
        ShowWay(world, world.GetToolById(toolId, onlyActive: false)?.Object, "There is no such tool in the house"));

    [ConsoleMethod("path", "Show the way to a thing")]
    public static void FindObject([ThingInHouse] string objectName) => InHouse(world => ShowWay(world, world.GetObjectByName(objectName), "There is no such thing in the house"));

    [ConsoleMethod("mstart", "Let the monster in")]
    public static void StartMonster() => SetMonster(true);

    [ConsoleMethod("mstop", "Take the monster away")]
    public static void StopMonster() => SetMonster(false);

    /// <summary>
    /// Looks for the safe itself rather than for a world, so it doesn't depend on a player being
    /// there.
    /// </summary>
    [ConsoleMethod("pin", "Show the code of the safe")]
    public static void ShowPinCode() => IfAllowed(() =>
    {
        if (Scenes.FindFirst<PinCodeController>() is { } pin) _logger.Info("The code is " + pin.PinCode);
        else _logger.Error("There is no safe here");
    });

    [ConsoleMethod("interactLocker", "Open and shut all cupboards")]
    public static void InteractLockers() => InHouse(world =>
    {
        // Each active cupboard gets one Interact, whatever state it is in.
        foreach (var thing in world.GetControllers<StateInteractObjectController>())
            if (thing.ObjectType == WorldObjectType.LOCKER && thing.Object.ActiveInScene)
                thing.Interact();
    });

    [ConsoleMethod("candles", "Light all candles")]
    public static void LightCandles() => InHouse(world =>
    {
        // A burning candle is left out, since one more step would move it on from ON_FIRE. The
        // others move by a single state.
        for (var n = 1; n <= CandleCount; n++)
            if (world.GetObjectByName("pfCandleWall_" + n)?.Get<StateObjectController>() is { } candle && candle.ObjectState != ObjectState.ON_FIRE)
                candle.MoveToNextState();
    });

    [ConsoleMethod("types", "List the kinds of tools, tasks and things")]
    public static void ShowTypes() => IfAllowed(() =>
    {
        LogNames<ToolType>("tools");
        LogNames<QuestType>("tasks");
        LogNames<WorldObjectType>("things");
    });

    [ConsoleMethod("quest", "Finish a task")]
    public static void CompleteQuest([OneOf<QuestType>] string questType) => InHouse(_ =>
    {
        // Parse has already logged the unknown name, so there is nothing more to say here.
        if (Parse(questType, QuestTypeExtensions.ValueOf) is not { } type) return;
        AppContext.Resolve<ConsoleQuestService>().FinishQuest(type);
        _logger.Info($"The task '{questType}' is finished");
    });

    private static void ShowWay(NoxelWorld world, SceneObject? thing, string missing)
    {
        if (thing == null)
        {
            _logger.Info(missing);
            return;
        }
        _logger.Info($"It lies in '{thing.Parent?.Name}'");
        // Player can't be null here as long as callers come through InHouse.
        AppContext.Resolve<SuggestPathService>().DisplayPath(world.Player!.Object, thing.Transform.Position);
    }

    private static void SetMonster(bool enabled) => InHouse(_ => AppContext.Resolve<MonsterService>().MonsterEnabled = enabled);

    /// <summary>
    /// Names are shown in small letters: MONSTER_TRAP appears as monster_trap.
    /// </summary>
    private static void LogNames<T>(string title) where T : struct, Enum =>
        _logger.Trace($"All {title}: " + string.Join(", ", Enum.GetNames<T>().Select(name => name.ToLowerInvariant())));
}
