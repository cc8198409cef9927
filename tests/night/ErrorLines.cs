using System.Text;

namespace Noxel.Night;

/// <summary>Passes on what the game writes to the console, and reports the errors in it.</summary>
internal sealed class ErrorLines(TextWriter console, Action<string> report) : TextWriter
{
    private const string Error = "[ERROR]";

    public override Encoding Encoding => console.Encoding;

    public override void Write(char value) => console.Write(value);

    public override void WriteLine(string? value)
    {
        if (value?.StartsWith(Error, StringComparison.Ordinal) == true) report(value[Error.Length..].Trim('|'));
        console.WriteLine(value);
    }
}
