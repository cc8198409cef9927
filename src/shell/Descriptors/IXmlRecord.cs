using System.Xml;

namespace Noxel.Descriptor;

/// <summary>A record that reads its element itself.</summary>
public interface IXmlRecord
{
    void ReadXml(XmlElement element);
}
