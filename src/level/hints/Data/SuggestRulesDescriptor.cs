using System.Xml.Serialization;

namespace Noxel.Suggest;

/// <summary>The steps of one way out of the house, to which hints lead one after the other.</summary>
[XmlRoot("suggestRules")]
public sealed class SuggestRulesDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";

    /// <summary>Saved games store the numbers of finished steps, so new steps must come last. With a useObjectId, hints still lead there in time.</summary>
    [XmlElement("suggestStep")] public List<SuggestStepDescriptor> SuggestStepDescriptors { get; set; } = [];
}

public sealed class SuggestStepDescriptor
{
    [XmlAttribute("type")] public SuggestType Type { get; set; }
    [XmlAttribute("toolType")] public ToolType ToolType { get; set; }

    /// <summary>The tool that is needed. Without an id, any tool of the type will do.</summary>
    [XmlAttribute("toolId")] public string? ToolId { get; set; }

    /// <summary>The thing for whose sake the step is done: the lock that a tool opens, or the cage behind a padlock.</summary>
    [XmlAttribute("useObjectId")] public string? UseObjectId { get; set; }
    [XmlAttribute("objectId")] public string? ObjectId { get; set; }
    [XmlAttribute("state")] public ObjectState ObjectState { get; set; }

    /// <summary>Where the hint leads the player, if not to the step's thing itself: "x y z".</summary>
    [XmlAttribute("pathPosition")] public string? PathPositionString { get; set; }

    /// <summary>From the thing to the arrow above it: "x y z".</summary>
    [XmlAttribute("arrowOffset")] public string? ArrowOffsetString { get; set; }

    /// <summary>The key of the hint's text, without "#".</summary>
    [XmlAttribute("hint")] public string? HintMessage { get; set; }

    public bool HasPathPositon => !string.IsNullOrEmpty(PathPositionString);
    public bool HasArrowOffset => !string.IsNullOrEmpty(ArrowOffsetString);
    public Vector3 PathPositon => ReadVector(PathPositionString);
    public Vector3 ArrowOffset => ReadVector(ArrowOffsetString);

    public bool CheckTool(ToolType toolType, string? toolId) => toolType == ToolType && (ToolId == null || ToolId == toolId);

    private static Vector3 ReadVector(string? text) =>
        (Vector3)(TextValue.Read(typeof(Vector3), text ?? "") ?? throw new FormatException($"'{text}' is no place in a hint"));
}

/// <summary>What the player has to do in a step.</summary>
public enum SuggestType
{
    FIND_TOOL = 0,
    USE_TOOL = 1,

    /// <summary>Bring a thing into a certain state.</summary>
    OBJECT = 2,

    /// <summary>Light up a code that can't be seen otherwise.</summary>
    FLASHLIGHT = 3,
}
