/*
 * Holds what the actions, conditions and handlers of a tutorial step say in the XML.
 * TutorialStepDescriptor.ReadXml collects the elements by tag and has each one read into one of
 * the three descriptors here, where an enum value names the type and Parameters holds the named
 * values. The matching factory picks a class by that type and passes the descriptor to its
 * Configure, which reads the values through the base class. They stay text until then, so a
 * malformed number or flag shows only when a part asks for it.
 */
using System.Globalization;
using System.Xml.Serialization;

namespace Noxel.Tutorial;

/// <summary>What actions, conditions and handlers have in common: named values.</summary>
public abstract class TutorialPartDescriptor
{
    [XmlElement("param")] public List<ParameterDescriptor> Parameters { get; set; } = [];

    /// <summary>The first value with that name.</summary>
    public string? GetValue(string name) => Parameters.Find(parameter => parameter.ParameterName == name)?.ParameterValue;

    /// <summary>
    /// Only null counts as missing, so an empty value passes. The message starts with the
    /// subclass's ToString, as in "Tutorial handler ON_DOOR_BUTTON_CLICK lacks its parameter
    /// 'button'".
    /// </summary>
    public string Require(string name) => GetValue(name) ?? throw new KeyNotFoundException($"{this} lacks its parameter '{name}'");

    public bool RequireFlag(string name) => bool.Parse(Require(name));

    /// <summary>
    /// Null means that the parameter is absent, which lets the caller tell that from "false". Text
    /// other than true or false, such as "1", throws a FormatException.
    /// </summary>
    public bool? GetFlag(string name) => GetValue(name) is { } text ? bool.Parse(text) : null;

    /// <summary>
    /// The invariant culture reads "1.5" as 1.5 on every system; a German one would take the point
    /// for a group separator and return 15. A missing parameter throws, so TutorialLessonCondition
    /// asks GetValue first for its optional times.
    /// </summary>
    public float RequireSeconds(string name) => float.Parse(Require(name), CultureInfo.InvariantCulture);

    /// <summary>A vector written as "x y z"; zero when it isn't given.</summary>
    public Vector3 GetVector(string name) => GetValue(name) is not { } text ? Vector3.Zero
        : (Vector3?)TextValue.Read(typeof(Vector3), text) ?? throw new FormatException($"{this} has no vector in '{name}': {text}");
}

/// <summary>
/// The step finds its parts by the same constant, and each part is then read from its own XML with
/// this element as the root, so both uses have to agree on the tag.
/// </summary>
[XmlRoot(TutorialStepDescriptor.TUTORIAL_ACTION_TAG)]
public sealed class TutorialActionDescriptor : TutorialPartDescriptor
{
    [XmlAttribute("type")] public TutorialActionType TutorialActionType { get; set; }
    /// <summary>
    /// Each subtitle is an attributes element of its own directly beneath the action, without an
    /// element around the group. The list stays empty if there are none.
    /// </summary>
    [XmlElement("attributes")] public List<TutorialAttributeDescriptor> TutorialAttributeDescriptors { get; set; } = [];

    public override string ToString() => $"Tutorial action {TutorialActionType}";
}

[XmlRoot(TutorialStepDescriptor.TUTORIAL_CONDITION_TAG)]
public sealed class TutorialConditionDescriptor : TutorialPartDescriptor
{
    [XmlAttribute("type")] public TutorialConditionType TutorialConditionType { get; set; }

    public override string ToString() => $"Tutorial condition {TutorialConditionType}";
}

[XmlRoot(TutorialStepDescriptor.TUTORIAL_CUSTOM_HANDLER_TAG)]
public sealed class TutorialCustomHandlerDescriptor : TutorialPartDescriptor
{
    [XmlAttribute("type")] public TutorialCustomHandlerType TutorialCustomHandlerType { get; set; }

    public override string ToString() => $"Tutorial handler {TutorialCustomHandlerType}";
}

/// <summary>A subtitle. It stays until the next one starts.</summary>
public sealed class TutorialAttributeDescriptor
{
    /// <summary>When the subtitle appears, in minutes and seconds, as "1:05".</summary>
    [XmlAttribute("start")] public string Start { get; set; } = "";
    [XmlAttribute("text")] public string Text { get; set; } = "";
}

/// <summary>
/// The XmlEnum text is what the tutorial file writes, and it can differ from the member's name:
/// "lookAt" is LOCK_AT. Changing a text breaks the files that use it, and a new member needs an
/// entry in TutorialActionFactory before an action of that type can be created.
/// </summary>
public enum TutorialActionType
{
    [XmlEnum("uiArrow")] UI_ARROW = 0,
    [XmlEnum("overlay")] OVERLAY = 1,
    [XmlEnum("select")] SELECT = 2,
    [XmlEnum("playAnimation")] PLAY_ANIMATION = 3,
    [XmlEnum("monsterEnabled")] MONSTER_ENABLED = 4,
    [XmlEnum("playCutscene")] PLAY_CUTSCENE = 5,
    [XmlEnum("playVideo")] PLAY_VIDEO = 6,
    [XmlEnum("uiMessage")] UI_MESSAGE = 7,
    [XmlEnum("worldArrow")] WORLD_ARROW = 8,
    [XmlEnum("freeze")] FREEZE = 9,
    [XmlEnum("uiEnabled")] UI_ENABLED = 10,
    [XmlEnum("changeBrain")] CHANGE_BRAIN = 11,
    [XmlEnum("monsterMoveToPoint")] MONSTER_MOVE_TO_POINT = 12,
    [XmlEnum("stopMonster")] STOP_MONSTER = 13,
    [XmlEnum("changePlayerMode")] CHANGE_PLAYER_MODE = 14,
    [XmlEnum("closeDoor")] CLOSE_DOOR = 15,
    [XmlEnum("materialSelect")] MATERIAL_SELECT = 16,
    [XmlEnum("muteMonster")] MUTE_MONSTER = 17,
    [XmlEnum("mutePlayer")] MUTE_PLAYER = 18,
    [XmlEnum("adviceEnabled")] ADVICE_ENABLED = 19,
    [XmlEnum("playerAnimation")] PLAY_PLAYER_ANIMATION = 20,
    [XmlEnum("lookAt")] LOCK_AT = 21,
    [XmlEnum("activeUiElement")] ACTIVE_UI_ELEMENT = 22,
    [XmlEnum("redrawMenu")] REDRAW_MENU_ITEM = 23,
    [XmlEnum("playSound")] PLAY_SOUND = 24,
    [XmlEnum("clearGesture")] CLEAR_GESTURE = 25,
    [XmlEnum("monsterVisit")] MONSTER_VISIT = 26,
    [XmlEnum("monsterShow")] MONSTER_SHOW = 27,
}

public enum TutorialConditionType
{
    [XmlEnum("uiClick")] CLICK = 0,
    [XmlEnum("selectObject")] SELECT_WORLD_OBJECT = 1,
    [XmlEnum("playerMode")] PLAYER_MODE = 2,
    [XmlEnum("swipe")] SWIPE = 3,
    [XmlEnum("waitTime")] WAIT_TIME = 4,
    [XmlEnum("position")] POSITION = 5,
    [XmlEnum("monsterReached")] MONSTER_REACHED_POSITION = 6,
    [XmlEnum("cutscenePlayed")] CUTSCENE_PLAYED = 7,
    [XmlEnum("playerAlign")] PLAYER_ALIGNED = 8,
    [XmlEnum("uiClickOrWait")] CLICK_OR_WAIT = 9,
    [XmlEnum("uiClickComponent")] CLICK_COMPONENT = 10,
    [XmlEnum("lesson")] LESSON = 11,
    [XmlEnum("awake")] AWAKE = 12,
}

public enum TutorialCustomHandlerType
{
    [XmlEnum("onDoorButtonClick")] ON_DOOR_BUTTON_CLICK = 0,
    [XmlEnum("onTakePliersButtonClick")] ON_TAKE_PLIERS_CLICK = 1,
    [XmlEnum("onEnterCupboard")] ON_ENTER_CUPBOARD = 2,
}
