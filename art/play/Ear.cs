namespace Noxel.Art;

/// <summary>Writes down what the loudspeaker is given, and how loud.</summary>
internal sealed class Ear : ISoundBackend
{
    private const float Faint = 0.005f;

    private readonly List<string> _heard = [];
    private readonly Dictionary<int, (string Clip, bool Heard)> _voices = [];
    private int _last;

    /// <summary>All that began or came within earshot since the last question.</summary>
    public string Tell()
    {
        var told = string.Join('\n', _heard);
        _heard.Clear();
        return told;
    }

    public int Start(AudioClip clip, Voice voice)
    {
        _voices[++_last] = (clip.Name.Split('/')[^1], false);
        Change(_last, voice);
        return _last;
    }

    public void Change(int id, Voice voice)
    {
        var (clip, before) = _voices[id];
        var heard = voice.Volume > Faint;
        if (heard && !before) _heard.Add($"  {Clock.RealTime:0.0} s  {clip}  volume {voice.Volume:0.00}  pitch {voice.Pitch:0.00}");
        _voices[id] = (clip, heard);
    }

    public void End(int id) => _voices.Remove(id);
}
