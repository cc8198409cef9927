using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>Which things lie where in the house.</summary>
[XmlRoot("spawnScenario")]
public sealed class SpawnScenarioDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";

    /// <summary>Things that are made once, for a new game.</summary>
    [XmlElement("gameSection")] public SpawnScenarioSection GameSpawnScenarioSection { get; set; } = new();

    /// <summary>Things that are moved to their places each morning.</summary>
    [XmlElement("iterationSection")] public SpawnScenarioSection IterationSpawnScenarioSection { get; set; } = new();
}

public sealed class SpawnScenarioSection
{
    [XmlElement("spawnDescriptor")] public List<SpawnDescriptor> SpawnDescriptors { get; set; } = [];
}

public sealed class SpawnDescriptor
{
    [XmlAttribute("prefabId")] public string PrefabId { get; set; } = "";

    /// <summary>The tag of the places to choose from. A single place is named by its container id instead.</summary>
    [XmlAttribute("tag")] public string? Tag { get; set; }
    [XmlAttribute("container")] public string? Container { get; set; }
    [XmlAttribute("instanceName")] public string? InstanceName { get; set; }

    /// <summary>How many things to place. 0 places one thing, as 1 does.</summary>
    [XmlAttribute("count")] public int CountToSpawn { get; set; }
    [XmlElement("condition")] public List<ConditionDescriptor> Conditions { get; set; } = [];
}
