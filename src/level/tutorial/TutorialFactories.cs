/*
 * Turns the descriptors of a step into the objects that do its work. Each of the three factories
 * owns a table from an enum value to a class and passes it to TutorialParts.Create, which makes a
 * new object and has its dependencies injected. The factory then configures that object from the
 * same descriptor and returns it. Starting it is left to the caller, through Execute, Init or
 * Attach.
 */
namespace Noxel.Tutorial;

public static class TutorialActionFactory
{
    /// <summary>
    /// Only the compiler's type check for Type applies here, so a class that isn't an
    /// ITutorialAction fails at the cast in Create and not before. The index syntax lets a repeated
    /// key silently replace the earlier entry, where Add would throw.
    /// </summary>
    private static readonly Dictionary<TutorialActionType, Type> _actions = new()
    {
        [TutorialActionType.UI_ARROW] = typeof(TutorialUIArrowAction),
        [TutorialActionType.OVERLAY] = typeof(TutorialOverlayAction),
        [TutorialActionType.SELECT] = typeof(TutorialSelectObjectAction),
        [TutorialActionType.PLAY_ANIMATION] = typeof(TutorialPlayAnimationAction),
        [TutorialActionType.MONSTER_ENABLED] = typeof(TutorialMonsterEnableAction),
        [TutorialActionType.PLAY_CUTSCENE] = typeof(TutorialPlayCutsceneAction),
        [TutorialActionType.UI_MESSAGE] = typeof(TutorialUIMessageAction),
        [TutorialActionType.WORLD_ARROW] = typeof(TutorialWorldArrowAction),
        [TutorialActionType.FREEZE] = typeof(TutorialFreezePlayer),
        [TutorialActionType.UI_ENABLED] = typeof(TutorialHideUIAction),
        [TutorialActionType.CHANGE_BRAIN] = typeof(TutorialMonsterChangeBrainAction),
        [TutorialActionType.MONSTER_MOVE_TO_POINT] = typeof(TutorialMonsterMoveAction),
        [TutorialActionType.MONSTER_VISIT] = typeof(TutorialMonsterVisitAction),
        [TutorialActionType.MONSTER_SHOW] = typeof(TutorialMonsterShowAction),
        [TutorialActionType.STOP_MONSTER] = typeof(TutorialMonsterStopAction),
        [TutorialActionType.CHANGE_PLAYER_MODE] = typeof(TutorialEnabledChangeModeButton),
        [TutorialActionType.CLOSE_DOOR] = typeof(TutorialCloseDoorAction),
        [TutorialActionType.MATERIAL_SELECT] = typeof(TutorialMaterialSelectionAction),
        [TutorialActionType.MUTE_MONSTER] = typeof(TutorialMuteMonsterAction),
        [TutorialActionType.MUTE_PLAYER] = typeof(TutorialMutePlayerSoundAction),
        [TutorialActionType.ADVICE_ENABLED] = typeof(TutorialAdviceEnableAction),
        [TutorialActionType.PLAY_PLAYER_ANIMATION] = typeof(TutorialPlayPlayerAnimationAction),
        [TutorialActionType.LOCK_AT] = typeof(TutorialLockAtPointAction),
        [TutorialActionType.ACTIVE_UI_ELEMENT] = typeof(TutorialActiveAnyUIElementAction),
        [TutorialActionType.REDRAW_MENU_ITEM] = typeof(TutorialRedrawMenuAction),
        [TutorialActionType.PLAY_SOUND] = typeof(TutorialPlaySoundAction),
        [TutorialActionType.CLEAR_GESTURE] = typeof(TutorialResetGestureAction),
    };

    /// <summary>
    /// TutorialService.Resume calls this for all actions of the steps before the resumed one and
    /// executes only the lasting ones. Configure therefore also runs on actions that are never
    /// executed, and an exception from here during a resume ends the tutorial through GiveUp.
    /// </summary>
    public static ITutorialAction CreateAction(TutorialActionDescriptor descriptor)
    {
        var action = TutorialParts.Create<ITutorialAction, TutorialActionType>(_actions, descriptor.TutorialActionType, "Action");
        action.Configure(descriptor);
        return action;
    }
}

public static class TutorialConditionFactory
{
    /// <summary>
    /// For example, "lesson" in the file becomes LESSON and so a TutorialLessonCondition, which
    /// then takes its optional done, least and patience from the descriptor.
    /// </summary>
    private static readonly Dictionary<TutorialConditionType, Type> _conditions = new()
    {
        [TutorialConditionType.CLICK] = typeof(TutorialUIClickCondition),
        [TutorialConditionType.SELECT_WORLD_OBJECT] = typeof(TutorialSelectCondition),
        [TutorialConditionType.PLAYER_MODE] = typeof(TutorialPlayerModeCondition),
        [TutorialConditionType.SWIPE] = typeof(TutorialSwipeCondition),
        [TutorialConditionType.WAIT_TIME] = typeof(TutorialWaitTimeCondition),
        [TutorialConditionType.POSITION] = typeof(TutorialMoveToPointCondition),
        [TutorialConditionType.MONSTER_REACHED_POSITION] = typeof(TutorialMonsterReachPosition),
        [TutorialConditionType.CUTSCENE_PLAYED] = typeof(TutorialWaitVideoPlayedCondition),
        [TutorialConditionType.PLAYER_ALIGNED] = typeof(TutorialPlayerAlignedToPosition),
        [TutorialConditionType.CLICK_OR_WAIT] = typeof(TutorialUIClickOrWaitCondition),
        [TutorialConditionType.CLICK_COMPONENT] = typeof(TutorialUIClickComponentCondition),
        [TutorialConditionType.LESSON] = typeof(TutorialLessonCondition),
        [TutorialConditionType.AWAKE] = typeof(TutorialAwakeCondition),
    };

    public static ITutorialCondition CreateCondition(TutorialConditionDescriptor descriptor)
    {
        var condition = TutorialParts.Create<ITutorialCondition, TutorialConditionType>(_conditions, descriptor.TutorialConditionType, "Condition");
        // Has to come before the caller's Init: TutorialLessonCondition.Init checks the deeds that
        // Configure has read, and with the list still empty it would find nothing done.
        condition.Configure(descriptor);
        return condition;
    }
}

public static class TutorialCustomHandlerFactory
{
    private static readonly Dictionary<TutorialCustomHandlerType, Type> _handlers = new()
    {
        [TutorialCustomHandlerType.ON_DOOR_BUTTON_CLICK] = typeof(TutorialDoorOpenHandler),
        [TutorialCustomHandlerType.ON_TAKE_PLIERS_CLICK] = typeof(TutorialTakePliersHandler),
        [TutorialCustomHandlerType.ON_ENTER_CUPBOARD] = typeof(TutorialEnterCupboardHandler),
    };

    public static ITutorialCustomHandler CreateHandler(TutorialCustomHandlerDescriptor descriptor)
    {
        var handler = TutorialParts.Create<ITutorialCustomHandler, TutorialCustomHandlerType>(_handlers, descriptor.TutorialCustomHandlerType, "Handler");
        // The registered handlers inherit a Configure that requires the parameter "button", so a
        // descriptor without it throws here, before any button is touched.
        handler.Configure(descriptor);
        return handler;
    }
}

internal static class TutorialParts
{
    /// <summary>
    /// The kind serves only the error message. Each call makes a new object, so two steps with the
    /// same type of action share no state through it.
    /// </summary>
    public static TPart Create<TPart, TType>(Dictionary<TType, Type> classes, TType type, string kind) where TType : notnull
    {
        // An unregistered type is reported by name as a NullReferenceException, so a caller that
        // wants to catch it can't rely on KeyNotFoundException.
        if (!classes.TryGetValue(type, out var found)) throw new NullReferenceException($"{kind} for type='{type}' not registered.");
        // CreateInstance needs a public constructor without parameters, so a part gets its
        // services through Inject fields. Injection happens before the factory calls Configure,
        // which may therefore use them.
        return (TPart)AppContext.Inject(Activator.CreateInstance(found)!);
    }
}
