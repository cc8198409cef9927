/*
 * Describes one picture and reads it from an argument. Read splits the text at its colons and
 * leaves the field of view at 60; Place turns three numbers into a point and also serves Guest.
 */
using System.Globalization;

namespace Noxel.Art;

/// <summary>A picture to take, written as "name:eye:target" with places like 1,1.6,-3; ":torch" lights the flashlight.</summary>
internal sealed record Shot(string Name, Vector3 Eye, Vector3 Target, bool Torch, float Fov = 60)
{
    public static Shot Read(string text)
    {
        var parts = text.Split(':');
        if (parts.Length < 3) throw new FormatException($"\"{text}\" is no picture: write name:eye:target.");
        return new Shot(parts[0], Place(parts[1]), Place(parts[2]), parts.Contains("torch"));
    }

    public static Vector3 Place(string text)
    {
        // The invariant culture keeps the point as decimal sign, as the comma separates the
        // numbers.
        var numbers = text.Split(',').Select(part => float.Parse(part, CultureInfo.InvariantCulture)).ToArray();
        return numbers.Length == 3 ? new Vector3(numbers[0], numbers[1], numbers[2]) : throw new FormatException($"\"{text}\" is no place.");
    }
}
