/*
 * Holds the settings of a level's monster as XmlSerializer reads them from the attributes of a
 * monster element; a missing attribute leaves 0 or false.
 */
using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>What the monster of one level can do.</summary>
[XmlRoot("monster")]
public sealed class MonsterDescriptor
{
    [XmlAttribute("speed")] public float Speed { get; set; }
    /// <summary>
    /// Like the other int attributes, this takes whole numbers only: XmlSerializer fails on 2.5.
    /// </summary>
    [XmlAttribute("rotateSpeed")] public int RotateSpeed { get; set; }
    [XmlAttribute("attackDistance")] public int AttackDistance { get; set; }

    /// <summary>The whole cone in which the monster sees, in degrees.</summary>
    [XmlAttribute("viewAngle")] public int ViewAngle { get; set; }
    [XmlAttribute("viewDistance")] public int ViewDistance { get; set; }
    [XmlAttribute("trap")] public int TrapCount { get; set; }
    [XmlAttribute("hearingPlayer")] public int HearingPlayer { get; set; }
    [XmlAttribute("hearingObject")] public int HearingObject { get; set; }
    [XmlAttribute("stunDuration")] public int StunDuration { get; set; }
    [XmlAttribute("heartbeatDistance")] public int HeartbeatDistance { get; set; }
    [XmlAttribute("enabled")] public bool Enabled { get; set; }
    [XmlAttribute("visionEnabled")] public bool VisionEnabled { get; set; }

    /// <summary>
    /// Follows from HearingPlayer, so 0 gives false and 1 gives true. Without a setter, it isn't
    /// part of the XML.
    /// </summary>
    public bool CanHearPlayer => HearingPlayer > 0;
}
