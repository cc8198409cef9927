/*
 * Holds the settings as text in memory and writes them as one JSON file. Open has to come first,
 * as it sets the path and loads the values. Set and Delete only mark a change, Save writes if
 * there is one, and Close saves and then empties the store. A reserve file beside the settings is
 * given up when a write fails.
 */
using System.Globalization;
using System.Text;
using Newtonsoft.Json;

namespace Engine;

/// <summary>Small settings of the game, kept between runs. Changes reach the disk with <see cref="Save"/> and at quitting.</summary>
public static class KeyStore
{
    private const int ReserveLength = 1 << 16;

    private static Dictionary<string, string> _values = [];
    private static string _path = "";
    private static bool _changed;

    /// <summary>
    /// A file that only takes up room. When the disk is full it is deleted, so that what the player has just won or lost can
    /// still be saved.
    /// </summary>
    private static string ReservePath => _path + ".reserve";

    public static string Text(string key, string none = "") => _values.GetValueOrDefault(key, none);

    /// <summary>
    /// Text that doesn't parse as an int, such as "2.5" or a number too large, also gives the
    /// fallback.
    /// </summary>
    public static int Number(string key, int none = 0) => int.TryParse(Text(key), CultureInfo.InvariantCulture, out var number) ? number : none;

    public static void Set(string key, string value)
    {
        if (_values.TryGetValue(key, out var old) && old == value) return;
        _values[key] = value;
        _changed = true;
    }

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static bool Has(string key) => _values.ContainsKey(key);

    /// <summary>
    /// The |= keeps an earlier unsaved change marked when this key doesn't exist.
    /// </summary>
    public static void Delete(string key) => _changed |= _values.Remove(key);

    public static void Save()
    {
        if (!_changed || _path.Length == 0) return;
        try
        {
            Write(Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(_values, Formatting.Indented)));
            // Reached only after a successful write, so after a failure the next Save tries again.
            _changed = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings could not be saved: {error.Message}");
        }
    }

    internal static void Open(string folder)
    {
        _path = Path.Combine(folder, "settings.json");
        _changed = false;
        _values = [];
        if (!File.Exists(ReservePath)) MakeReserve();
        if (!File.Exists(_path)) return;
        try
        {
            _values = JsonConvert.DeserializeObject<Dictionary<string, string>>(Encoding.UTF8.GetString(SafeFile.Read(_path)))
                ?? throw new JsonException("The file is empty.");
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings are unreadable and start empty; the file is kept as settings.json.bad: {error.Message}");
            // Moved out of the way, or the next Save would overwrite it.
            Guard.Call(() => SafeFile.SetAside(_path));
        }
    }

    internal static void Close()
    {
        // Must come before the values and the path are cleared, since Save needs both.
        Save();
        _values = [];
        _path = "";
    }

    private static void Write(byte[] content)
    {
        try
        {
            SafeFile.Write(_path, content);
        }
        catch (IOException) when (File.Exists(ReservePath))
        {
            // SafeFile writes the new content beside the old file, so both need room for a moment;
            // the deletion has to come before the second try. If that fails too, the exception
            // goes on to Save, which logs it.
            File.Delete(ReservePath);
            SafeFile.Write(_path, content);
        }
    }

    private static void MakeReserve()
    {
        try
        {
            SafeFile.Write(ReservePath, new byte[ReserveLength]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"No room could be reserved for the settings: {error.Message}");
        }
    }
}
