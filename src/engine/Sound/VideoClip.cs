/*
 * Turns the XML description of a film into a checked clip. Read is the only way to make one: it
 * looks up the textures and the sound through the functions it is given, and throws before the
 * constructor runs if something is wrong. VideoPlayer relies on the result having at least one
 * picture and on the pictures being sorted by first frame.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Engine;

/// <summary>A film of still pictures with one sound.</summary>
public sealed class VideoClip
{
    private VideoClip(string name, double rate, long frames, (long From, Texture Picture)[] pictures, AudioClip? sound) =>
        (Name, Rate, Frames, Pictures, Sound) = (name, rate, frames, pictures, sound);

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public double Length => Frames / Rate;
    public long Frames { get; }

    /// <summary>Frames a second.</summary>
    public double Rate { get; }
    public int Width => Pictures[0].Picture.Width;
    public int Height => Pictures[0].Picture.Height;

    internal (long From, Texture Picture)[] Pictures { get; }
    internal AudioClip? Sound { get; }

    /// <summary>Reads a ".video.xml" file: rate, number of frames, sound, and each picture with the frame from which it shows.</summary>
    public static VideoClip Read(string name, XElement file, Func<string, Texture?> texture, Func<string, AudioClip?> sound)
    {
        // Sorted because the player takes the last picture whose first frame has been reached:
        // with pictures from 0 and 40, frame 39 still shows the first. OrderBy keeps the file's
        // order for equal numbers, so the later one in the file shows.
        var pictures = file.Elements("picture").Select(picture => (
            From: long.Parse((string?)picture.Attribute("from") ?? "0", CultureInfo.InvariantCulture),
            Picture: Find((string?)picture.Attribute("texture"), texture))).OrderBy(picture => picture.From).ToArray();
        if (pictures.Length == 0) throw new FormatException("A video needs a picture.");
        if (pictures.Any(picture => picture.Picture.Width != pictures[0].Picture.Width || picture.Picture.Height != pictures[0].Picture.Height))
            throw new FormatException("The pictures of a video must have one size.");
        var rate = double.Parse((string?)file.Attribute("rate") ?? "30", CultureInfo.InvariantCulture);
        // A missing count becomes 0 and is refused below, while a missing rate passes as 30.
        var frames = long.Parse((string?)file.Attribute("frames") ?? "0", CultureInfo.InvariantCulture);
        if (rate <= 0 || frames <= 0) throw new FormatException("A video needs a rate and a number of frames above 0.");
        var track = (string?)file.Attribute("sound");
        return new VideoClip(name, rate, frames, pictures, track == null ? null : Find(track, sound));
    }

    private static T Find<T>(string? path, Func<string, T?> find) where T : class =>
        find(path ?? "") ?? throw new FormatException($"There is no {typeof(T).Name} \"{path}\".");
}
