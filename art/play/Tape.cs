using System.Runtime.InteropServices;

namespace Noxel.Art;

/// <summary>
/// The game's own mixer without a loudspeaker. Writes one file of samples for each kind of sound, a list of all that was
/// played (sounds.csv) and one of what happened meanwhile (story.csv). art/sounds/story.py draws them.
/// </summary>
internal sealed class Tape : IDisposable
{
    private const int Rate = 48000;

    private readonly string _folder;
    private readonly Dictionary<int, Playing> _voices = [];
    private readonly Dictionary<string, FileStream> _tracks = [];
    private readonly StreamWriter _sounds, _story;
    private long _frames;

    public Tape(string folder)
    {
        _folder = Directory.CreateDirectory(folder).FullName;
        foreach (var old in Directory.EnumerateFiles(folder, "*.s16")) File.Delete(old);
        _sounds = new StreamWriter(Path.Combine(folder, "sounds.csv"));
        _sounds.WriteLine("begin,end,length,clip,kind,loudest,muffled");
        _story = new StreamWriter(Path.Combine(folder, "story.csv"));
        _story.WriteLine("time,what,metres");
    }

    private double Now => _frames / (double)Rate;

    public void Start(int id, AudioClip clip, Voice voice) =>
        _voices[id] = new Playing(clip, KindOf(clip.Name), new MixedVoice(Task.FromResult(clip.Samples), voice), Now) { Loudest = voice.Volume, Muffled = voice.Muffled };

    public void Change(int id, Voice voice)
    {
        if (!_voices.TryGetValue(id, out var playing)) return;
        playing.Voice.Heard = voice;
        if (voice.Volume > playing.Loudest) (playing.Loudest, playing.Muffled) = (voice.Volume, voice.Muffled);
    }

    public void End(int id)
    {
        if (!_voices.TryGetValue(id, out var playing)) return;
        playing.Voice.Ending = true;
        playing.End = Now;
    }

    /// <summary>Call it once after each frame.</summary>
    public void Write(double seconds)
    {
        var frames = (int)Math.Round(seconds * Rate);
        var (mixed, written) = (new float[frames * 2], new short[frames * 2]);
        foreach (var kind in _voices.GroupBy(each => each.Value.Kind).ToList())
        {
            Array.Clear(mixed);
            foreach (var (id, playing) in kind)
            {
                if (playing.Voice.Mix(mixed, Rate)) continue;
                Note(playing);
                _voices.Remove(id);
            }
            for (var i = 0; i < mixed.Length; i++) written[i] = (short)Math.Clamp(mixed[i] * 32767, -32768, 32767);
            if (!_tracks.TryGetValue(kind.Key, out var track)) _tracks.Add(kind.Key, track = File.Create(Path.Combine(_folder, kind.Key + ".s16")));
            // Moments without this kind of sound were not written: the file has zeros there.
            track.Position = _frames * 2 * sizeof(short);
            track.Write(MemoryMarshal.AsBytes(written.AsSpan()));
        }
        _frames += frames;
    }

    /// <param name="metres">Distance between player and monster; null outside the house.</param>
    public void Tell(string what, float? metres) => _story.WriteLine($"{Now:0.00},{what},{metres:0.0}");

    public void Dispose()
    {
        foreach (var playing in _voices.Values) Note(playing);
        foreach (var track in _tracks.Values)
        {
            track.SetLength(_frames * 2 * sizeof(short));
            track.Dispose();
        }
        _sounds.Dispose();
        _story.Dispose();
    }

    /// <summary>The track for a sound: the monster's voice, its feet, the player's body, his steps, music, weather, or all other things.</summary>
    private static string KindOf(string clip) => clip switch
    {
        _ when clip.StartsWith("MonsterStep", StringComparison.Ordinal) => "feet",
        _ when clip.StartsWith("Monster", StringComparison.Ordinal) => "throat",
        "FrequentBreathing" or "Heartbeat" or "Hurt" => "body",
        _ when clip.StartsWith("Footstep", StringComparison.Ordinal) => "steps",
        _ when clip.StartsWith("snd", StringComparison.Ordinal) => "music",
        "RainLoop" or "WindLoop" or "ThunderNear" or "ThunderFar" => "weather",
        _ => "things",
    };

    private void Note(Playing playing) =>
        _sounds.WriteLine($"{playing.Begin:0.00},{playing.End ?? Now:0.00},{playing.Clip.Length:0.00},{playing.Clip.Name},{playing.Kind},{playing.Loudest:0.000},{playing.Muffled:0.00}");

    private sealed record Playing(AudioClip Clip, string Kind, MixedVoice Voice, double Begin)
    {
        public double? End { get; set; }
        public float Loudest { get; set; }
        public float Muffled { get; set; }
    }
}
