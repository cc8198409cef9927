/*
 * Turns an asset into an AnimationClip, either from a clip inside a ".glb" model or from an XML
 * tree. A model's keys are already typed and only get wrapped into tracks. For XML, the field name
 * of each track is resolved to a TrackTarget first, and the type of its member then decides how
 * the key texts are read. A mistake inside the XML is reported and reading goes on, so a clip can
 * come back with fewer tracks than its file lists.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads clips, from files of their own and from model files.</summary>
internal static class ClipReader
{
    public static AnimationClip? Read(AssetFile file) =>
        file.Ending == ".glb" ? FromModel(file) : file.Store.Xml(file) is { } xml ? FromXml(file, xml) : null;

    private static AnimationClip? FromModel(AssetFile file)
    {
        // The part names a clip within the model, so it is cleared to ask the store for the model
        // as a whole.
        if (file.Store.Get(AssetKinds.Of(typeof(Model))!, file with { Part = "" }) is not Model model) return null;
        if (model.Clip(file.Part) is not { } clip)
        {
            file.Report(0, $"The model has no clip \"{file.Part}\".");
            return null;
        }
        var tracks = new List<Track>();
        foreach (var track in clip.Tracks)
        {
            Add(tracks, track, TrackTarget.Position, track.Positions);
            Add(tracks, track, TrackTarget.Rotation, track.Rotations);
            Add(tracks, track, TrackTarget.Scale, track.Scales);
        }
        // Clips from models come without looping; a state that should repeat one has to say so
        // with its own "loop" attribute.
        return new AnimationClip(clip.Name, clip.Length, false, tracks);
    }

    private static void Add<T>(List<Track> tracks, ModelTrack track, TrackTarget target, ModelTrack.Keys<T> keys)
    {
        // A track needs at least one key, since Track<T> falls back on its first value for times
        // before the first key.
        if (!keys.Empty) tracks.Add(new Track<T>(track.Path, track.Node, target, keys.Times, keys.Values, stepped: keys.Stepped));
    }

    private static AnimationClip FromXml(AssetFile file, XElement xml)
    {
        var attributes = new Attributes(file, xml);
        var length = attributes.Value("length", 0f);
        var loop = attributes.Value("loop", false);
        attributes.End();
        var tracks = new List<Track>();
        foreach (var element in xml.Elements())
        {
            if (element.Name != "track") file.Report(element, $"A clip has tracks, no <{element.Name}>.");
            else if (ReadTrack(file, element) is { } track) tracks.Add(track);
        }
        return new AnimationClip(file.Name, length, loop, tracks);
    }

    private static Track? ReadTrack(AssetFile file, XElement element)
    {
        var attributes = new Attributes(file, element);
        var path = attributes.Text("path", "");
        var field = attributes.Text("field");
        attributes.End();
        if (TrackTarget.Find(field) is not { } target)
        {
            file.Report(element, $"There is no field {field} to animate.");
            return null;
        }
        var make = typeof(ClipReader).GetMethod(nameof(ReadKeys), System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.NonPublic)!;
        // The member's type is known only at run time, so ReadKeys is made for it by reflection: a
        // float member gets ReadKeys<float>. The compiler doesn't check this argument list, so it
        // must change together with the parameters of ReadKeys. A path of "." becomes the empty
        // one, which stands for the animator's own object.
        return (Track?)make.MakeGenericMethod(target.Member.Type).Invoke(null, [file, element, path == "." ? "" : path, target]);
    }

    private static Track? ReadKeys<T>(AssetFile file, XElement element, string path, TrackTarget target)
    {
        var (times, values, eases) = (new List<float>(), new List<T>(), new List<Ease>());
        foreach (var key in element.Elements())
        {
            if (key.Name != "key") file.Report(key, $"A track has keys, no <{key.Name}>.");
            var attributes = new Attributes(file, key);
            var time = attributes.Value("t", 0f);
            var ease = attributes.Value("ease", Ease.Linear);
            var text = attributes.Text("v");
            attributes.End();
            // Track<T> finds its place by halving the list of times, which relies on ascending
            // order. Two equal times are reported too.
            if (times.Count > 0 && time <= times[^1]) file.Report(key, "Keys stand in the order of their times.");
            // Leaving before the three additions keeps the lists equally long, so that one index
            // means the same key in all of them. The ease at an index shapes the way towards that
            // key: with keys at 0 and 2 seconds, the second one's ease is used between them.
            if (!TryRead(file, key, text, out T value)) continue;
            times.Add(time);
            values.Add(value);
            eases.Add(ease);
        }
        if (times.Count > 0) return new Track<T>(path, "", target, [.. times], [.. values], [.. eases]);
        file.Report(element, "The track has no keys.");
        return null;
    }

    private static bool TryRead<T>(AssetFile file, XElement key, string text, out T value)
    {
        // For a type that is an asset kind the text is a reference to look up in the store; for
        // others it is the value itself.
        var read = AssetKinds.Of(typeof(T)) is { } kind
            ? file.Find(kind, text, key) is { } asset ? file.Store.Get(kind, asset) : null
            : TextValue.Read(typeof(T), text);
        value = read is T fitting ? fitting : default!;
        if (read == null && TextValue.Knows(typeof(T))) file.Report(key, $"\"{text}\" is no {typeof(T).Name}.");
        return read != null;
    }
}
