using System.Xml.Serialization;
using System.Xml;
using Vantor.Qor.Client.Util;

namespace Noxel.Tutorial;

/// <summary>A tutorial: steps that follow each other in the order of the file.</summary>
[XmlRoot("tutorial")]
public sealed class TutorialDescriptor : IXmlRecord
{
    public string? TutorialId { get; private set; }
    public string? TutorialVersion { get; private set; }
    public List<TutorialStepDescriptor> TutorialSteps { get; private set; } = [];

    public void ReadXml(XmlElement element)
    {
        (TutorialId, TutorialVersion) = (element.GetStringAttribute("id"), element.GetStringAttribute("version"));
        TutorialSteps = ParseCollection<TutorialStepDescriptor>(element, "tutorialStep");
    }

    /// <summary>The first step with that id.</summary>
    public TutorialStepDescriptor? Get(string stepId) => TutorialSteps.Find(step => step.TutorialStepId == stepId);

    public TutorialStepDescriptor Require(string stepId) =>
        Get(stepId) ?? throw new KeyNotFoundException($"Step='{stepId}' not found in tutorial='{TutorialId}'");

    public TutorialStepDescriptor GetFirstStep() => TutorialSteps[0];

    public bool IsLastStep(string stepId) => TutorialSteps is [.., var last] && last.TutorialStepId == stepId;

    /// <summary>The step after that one; null after the last.</summary>
    public TutorialStepDescriptor? GetNextStep(string stepId) => TutorialSteps.ElementAtOrDefault(TutorialSteps.IndexOf(Require(stepId)) + 1);

    /// <summary>The step with which a saved game resumes that was left in the given one. Null before the player is on his feet.</summary>
    public TutorialStepDescriptor? GetResumeStep(string stepId) =>
        TutorialSteps.Take(TutorialSteps.IndexOf(Require(stepId)) + 1).LastOrDefault(step => step.Resumable);

    /// <summary>Elements may be wrapped in others, which group them for the reader of the file.</summary>
    internal static List<T> ParseCollection<T>(XmlElement element, string tag) =>
        [.. element.GetElementsByTagName(tag).OfType<XmlElement>().Select(part => (T)DescriptorReader.ReadSingle(part.OuterXml, typeof(T)))];
}

/// <summary>What happens in a step, and what ends it: all of its conditions.</summary>
[XmlRoot("tutorialStep")]
public sealed class TutorialStepDescriptor : IXmlRecord
{
    public const string TUTORIAL_ACTION_TAG = "tutorialAction";
    public const string TUTORIAL_CONDITION_TAG = "tutorialCondition";
    public const string TUTORIAL_CUSTOM_HANDLER_TAG = "tutorialCustomHandler";

    public string TutorialStepId { get; private set; } = "";

    /// <summary>The step's name in the statistics.</summary>
    public string? StatStep { get; private set; }

    /// <summary>True if a saved game can resume with this step. Later steps may need what it has begun.</summary>
    public bool Resumable { get; private set; }

    public List<TutorialActionDescriptor> TutorialActions { get; private set; } = [];
    public List<TutorialConditionDescriptor> TutorialConditions { get; private set; } = [];
    public List<TutorialCustomHandlerDescriptor> TutorialCustomHandlerDescriptors { get; private set; } = [];

    public void ReadXml(XmlElement element)
    {
        (TutorialStepId, StatStep) = (element.GetStringAttribute("id") ?? "", element.GetStringAttribute("statStep"));
        Resumable = element.GetBoolAttribute("resumable");
        TutorialConditions = TutorialDescriptor.ParseCollection<TutorialConditionDescriptor>(element, TUTORIAL_CONDITION_TAG);
        TutorialActions = TutorialDescriptor.ParseCollection<TutorialActionDescriptor>(element, TUTORIAL_ACTION_TAG);
        TutorialCustomHandlerDescriptors = TutorialDescriptor.ParseCollection<TutorialCustomHandlerDescriptor>(element, TUTORIAL_CUSTOM_HANDLER_TAG);
    }
}
