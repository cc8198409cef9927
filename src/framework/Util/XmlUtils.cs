using System.Xml;

namespace ZelkCommons.Util;

public static class XmlUtils
{
    /// <summary>Reads XML that may come from outside: document type definitions are refused.</summary>
    public static XmlDocument Parse(string text)
    {
        using var reader = XmlReader.Create(new StringReader(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        var document = new XmlDocument { XmlResolver = null };
        document.Load(reader);
        return document;
    }
}
