namespace Noxel.Console;

/// <summary>Commands that find and change what is in the house.</summary>
public static partial class ConsoleCommandFactory
{
    private const int CandleCount = 9;

    [ConsoleMethod("find", "Spawn tool by id")]
    public static void FindTool([ToolInHouse] string toolId) => InHouse(world =>
        ShowWay(world, world.GetToolById(toolId, onlyActive: false)?.Object, "Tool does't exists"));

    [ConsoleMethod("path", "path tiil")]
    public static void FindObject([ThingInHouse] string objectName) => InHouse(world => ShowWay(world, world.GetObjectByName(objectName), "game  does't exists"));

    [ConsoleMethod("mstart", "start monster")]
    public static void StartMonster() => SetMonster(true);

    [ConsoleMethod("mstop", "stop monster")]
    public static void StopMonster() => SetMonster(false);

    [ConsoleMethod("pin", "show pin code")]
    public static void ShowPinCode() => IfAllowed(() =>
    {
        if (Scenes.FindFirst<PinCodeController>() is { } pin) _logger.Info("Pin code = " + pin.PinCode);
        else _logger.Error("Error can't find pin code");
    });

    [ConsoleMethod("interactLocker", "open all lockers")]
    public static void InteractLockers() => InHouse(world =>
    {
        foreach (var thing in world.GetControllers<StateInteractObjectController>())
            if (thing.ObjectType == WorldObjectType.LOCKER && thing.Object.ActiveInScene)
                thing.Interact();
    });

    [ConsoleMethod("candles", "set fire all candles")]
    public static void LightCandles() => InHouse(world =>
    {
        for (var n = 1; n <= CandleCount; n++)
            if (world.GetObjectByName("pfCandleWall_" + n)?.Get<StateObjectController>() is { } candle && candle.ObjectState != ObjectState.ON_FIRE)
                candle.MoveToNextState();
    });

    [ConsoleMethod("types", "show types")]
    public static void ShowTypes() => IfAllowed(() =>
    {
        LogNames<ToolType>("toolTypes");
        LogNames<QuestType>("questTypes");
        LogNames<WorldObjectType>("worldObjectTypes");
    });

    [ConsoleMethod("quest", "Complete quest by QuestType")]
    public static void CompleteQuest([OneOf<QuestType>] string questType) => InHouse(_ =>
    {
        if (Parse(questType, QuestTypeExtensions.ValueOf) is not { } type) return;
        AppContext.Resolve<ConsoleQuestService>().FinishQuest(type);
        _logger.Info($"Quest '{questType}' was completed.");
    });

    private static void ShowWay(NoxelWorld world, SceneObject? thing, string missing)
    {
        if (thing == null)
        {
            _logger.Info(missing);
            return;
        }
        _logger.Info($"Container is '{thing.Parent?.Name}'");
        AppContext.Resolve<SuggestPathService>().DisplayPath(world.Player!.Object, thing.Transform.Position);
    }

    private static void SetMonster(bool enabled) => IfAllowed(() =>
    {
        if (Find<MonsterService>() is { } service) service.MonsterEnabled = enabled;
        else _logger.Info("World doesn't exists");
    });

    private static void LogNames<T>(string title) where T : struct, Enum =>
        _logger.Trace($"All {title}:  " + string.Concat(Enum.GetNames<T>().Select(name => $" '{name.ToLowerInvariant()}' ")));
}
