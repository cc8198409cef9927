using System.Xml.Serialization;

namespace Noxel.Suggest;

/// <summary>What hints lead to, one after the other, up to the end of one way out.</summary>
[XmlRoot("suggestRules")]
public sealed class SuggestRulesDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";

    /// <summary>Saved games store the numbers of finished steps, so new steps must come last. Those with a useObjectId are shown in time all the same.</summary>
    [XmlElement("suggestStep")] public List<SuggestStepDescriptor> SuggestStepDescriptors { get; set; } = [];
}

public sealed class SuggestStepDescriptor
{
    [XmlAttribute("type")] public SuggestType Type { get; set; }
    [XmlAttribute("toolType")] public ToolType ToolType { get; set; }

    /// <summary>Without one, any tool of the kind will do.</summary>
    [XmlAttribute("toolId")] public string? ToolId { get; set; }

    /// <summary>The thing for whose sake the step is done: the lock that a tool opens, or the cage behind a padlock.</summary>
    [XmlAttribute("useObjectId")] public string? UseObjectId { get; set; }
    [XmlAttribute("objectId")] public string? ObjectId { get; set; }
    [XmlAttribute("state")] public ObjectState ObjectState { get; set; }

    /// <summary>Where the way leads, if not to the thing itself: "x y z".</summary>
    [XmlAttribute("pathPosition")] public string? PathPositionString { get; set; }

    /// <summary>From the thing to the arrow above it: "x y z".</summary>
    [XmlAttribute("arrowOffset")] public string? ArrowOffsetString { get; set; }

    /// <summary>A text by its key, without "#".</summary>
    [XmlAttribute("hint")] public string? HintMessage { get; set; }

    public bool HasPathPositon => !string.IsNullOrEmpty(PathPositionString);
    public bool HasArrowOffset => !string.IsNullOrEmpty(ArrowOffsetString);
    public Vector3 PathPositon => ReadVector(PathPositionString);
    public Vector3 ArrowOffset => ReadVector(ArrowOffsetString);

    public bool CheckTool(ToolType toolType, string? toolId) => toolType == ToolType && (ToolId == null || ToolId == toolId);

    private static Vector3 ReadVector(string? text) =>
        (Vector3)(TextValue.Read(typeof(Vector3), text ?? "") ?? throw new FormatException($"'{text}' is no place in a hint"));
}

/// <summary>What a step asks for.</summary>
public enum SuggestType
{
    FIND_TOOL = 0,
    USE_TOOL = 1,

    /// <summary>A thing in a certain state.</summary>
    OBJECT = 2,

    /// <summary>Light on a code that shows in no other way.</summary>
    FLASHLIGHT = 3,
}
