using System.Globalization;
using System.Xml.Linq;

namespace Engine;

/// <summary>How a camera's finished picture is changed.</summary>
public sealed class PostProfile
{
    public string Name { get; init; } = "";

    /// <summary>Factor of the brightness.</summary>
    public float Exposure { get; init; } = 1;

    /// <summary>Light that is added everywhere, so that dark parts are never quite black.</summary>
    public Rgba Lift { get; init; } = Rgba.Black;

    /// <summary>0 is grey, 1 leaves the colours.</summary>
    public float Saturation { get; init; } = 1;

    /// <summary>Darkness of the corners; 1 is the usual one.</summary>
    public float Vignette { get; init; } = 1;

    public float Grain { get; init; } = 1;

    /// <summary>Reads a ".post.xml" file.</summary>
    public static PostProfile Read(string name, XElement file) => new()
    {
        Name = name,
        Exposure = Number(file, "exposure"),
        Saturation = Number(file, "saturation"),
        Vignette = Number(file, "vignette"),
        Grain = Number(file, "grain"),
        Lift = (string?)file.Attribute("lift") is not { } lift ? Rgba.Black
            : Rgba.TryParse(lift, out var color) ? color : throw new FormatException($"\"{lift}\" is no colour."),
    };

    private static float Number(XElement file, string name) => (string?)file.Attribute(name) is not { } text ? 1
        : float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is no number.");
}
