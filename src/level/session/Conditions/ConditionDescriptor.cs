/*
 * Carries one condition from the game's XML to its checker: the type picks the checker, and the
 * parameters stay plain strings that the checker looks up by name and parses in its
 * ParseDescriptor.
 */
using System.Xml.Serialization;

namespace Noxel.Condition.Descriptor;

/// <summary>One condition in the game's data, with the parameters of its checker.</summary>
public sealed class ConditionDescriptor
{
    [XmlAttribute("type")] public ConditionType Type { get; set; }
    [XmlElement("param")] public List<ConditionParameter> ConditionParameters { get; set; } = [];

    /// <summary>
    /// If a name occurs twice, the first parameter wins.
    /// </summary>
    public string? Get(string name) => ConditionParameters.Find(parameter => parameter.ParameterName == name)?.ParameterValue;

    /// <summary>
    /// Throws only for a missing value; an empty one is returned as it is.
    /// </summary>
    public string Require(string name) => Get(name) ?? throw new ArgumentException($"Value with name ={name} not exist.");

    public bool Has(string name) => !string.IsNullOrEmpty(Get(name));
}

public sealed class ConditionParameter
{
    [XmlAttribute("name")] public string? ParameterName { get; set; }
    [XmlAttribute("value")] public string? ParameterValue { get; set; }
}
