using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>What decor does to the house.</summary>
[XmlRoot("roomDecor")]
public sealed class RoomDescriptor
{
    [XmlElement("decor")] public List<DecorDescriptor> Decors { get; set; } = [];

    public DecorDescriptor? GetDecor(string decorId) => Decors.Find(decor => decor.DecorId == decorId);

    public DecorDescriptor RequireDecor(string decorId) =>
        GetDecor(decorId) ?? throw new NullReferenceException($"DecorDescriptor with id= {decorId} of collection not found");

    public List<DecorDescriptor> GetAllDecorByType(RoomDecorType type) => Decors.FindAll(decor => decor.DecorType == type);
}

public sealed class DecorDescriptor
{
    /// <summary>The decor's id, which is also that of the item in the shop.</summary>
    [XmlAttribute("decorId")] public string DecorId { get; set; } = "";

    /// <summary>The object in the house that shows the decor. Each object shows one at a time.</summary>
    [XmlAttribute("container")] public string ContainerName { get; set; } = "";
    [XmlAttribute("type")] public RoomDecorType DecorType { get; set; }

    /// <summary>The path of a material.</summary>
    [XmlAttribute("resource")] public string ResourcePath { get; set; } = "";
    [XmlElement("condition")] public List<ConditionDescriptor> Conditions { get; set; } = [];
}

public enum RoomDecorType
{
    [XmlEnum("wallpaper")] WALLPAPER = 0,
    [XmlEnum("furniture")] FURNITURE = 1,
}
