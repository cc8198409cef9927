namespace Noxel.Art;

/// <summary>Takes the place of the loudspeaker and lists each sound with its volume. A tape can record them, too.</summary>
internal sealed class Ear : ISoundBackend
{
    private const float Faint = 0.005f;

    private readonly List<string> _heard = [];
    private readonly Dictionary<int, (AudioClip Clip, Voice Voice, bool Heard)> _voices = [];
    private Tape? _tape;
    private int _last;

    /// <summary>Records all sounds while it is set. Loops that are already playing are recorded, too.</summary>
    public Tape? Tape
    {
        get => _tape;
        set
        {
            _tape = value;
            foreach (var (id, (clip, voice, _)) in _voices)
                if (voice.Loop) _tape?.Start(id, clip, voice);
        }
    }

    /// <summary>All sounds that began or became audible since the last call.</summary>
    public string Tell()
    {
        var told = string.Join('\n', _heard);
        _heard.Clear();
        return told;
    }

    public int Start(AudioClip clip, Voice voice)
    {
        _voices[++_last] = (clip, voice, false);
        _tape?.Start(_last, clip, voice);
        Change(_last, voice);
        return _last;
    }

    public void Change(int id, Voice voice)
    {
        var (clip, _, before) = _voices[id];
        var heard = voice.Volume > Faint;
        if (heard && !before) _heard.Add($"  {Clock.RealTime:0.0} s  {clip.Name}  volume {voice.Volume:0.00}  pitch {voice.Pitch:0.00}");
        _voices[id] = (clip, voice, heard);
        _tape?.Change(id, voice);
    }

    public void End(int id)
    {
        _voices.Remove(id);
        _tape?.End(id);
    }
}
