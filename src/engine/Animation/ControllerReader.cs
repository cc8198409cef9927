/*
 * Builds an AnimatorController from XML in two passes: parameters and states first, then the "go"
 * elements, so that a transition can name states and parameters that stand further down. One
 * instance serves one reading and gathers its results in two lists, which the controller then
 * receives. Transitions are added to the states already made, and their conditions point to
 * parameters by index. Mistakes are reported and the faulty element is dropped or a fallback used;
 * without any state there is no controller.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads animator controllers.</summary>
internal sealed partial class ControllerReader(AssetFile file)
{
    /// <summary>
    /// The index in this list is stored in each Condition and is also what the controller's PlaceOf
    /// returns, so entries may be appended but not reordered or removed.
    /// </summary>
    private readonly List<ParamInfo> _params = [];
    private readonly List<ClipState> _states = [];

    public static AnimatorController? Read(AssetFile file) =>
        file.Store.Xml(file) is { } xml ? new ControllerReader(file).Read(xml) : null;

    private AnimatorController? Read(XElement xml)
    {
        var attributes = new Attributes(file, xml);
        var start = attributes.Text("start", "");
        attributes.End();
        foreach (var element in xml.Elements())
        {
            if (element.Name == "param") ReadParam(element);
            else if (element.Name == "state") ReadState(element);
            else if (element.Name != "go") file.Report(element, $"An animator has no <{element.Name}>.");
        }
        foreach (var element in xml.Elements("go")) ReadWay(element);
        if (_states.Count == 0)
        {
            file.Report(xml, "The animator has no states.");
            return null;
        }
        // Without a "start" the first state of the file begins. A name that isn't found is
        // reported, and the first state is used as well.
        var first = start == "" ? _states[0] : _states.Find(state => state.Name == start);
        if (first == null) file.Report(xml, $"There is no state \"{start}\" to start with.");
        return new AnimatorController(file.Name, _params, _states, first ?? _states[0]);
    }

    private void ReadParam(XElement element)
    {
        var attributes = new Attributes(file, element);
        var name = attributes.Text("name");
        var kind = attributes.Value("kind", ParamKind.Bool);
        attributes.End();
        if (_params.Exists(known => known.Name == name)) file.Report(element, $"The parameter {name} stands there twice.");
        else _params.Add(new ParamInfo(name, Animator.Hash(name), kind));
    }

    private void ReadState(XElement element)
    {
        var attributes = new Attributes(file, element);
        var name = attributes.Text("name");
        var clip = attributes.Asset<AnimationClip>("clip");
        // The state's own attribute wins over the clip's setting; with neither, the state doesn't
        // loop.
        var loop = attributes.Value("loop", clip?.Loop ?? false);
        var speed = attributes.Value("speed", 1f);
        attributes.End();
        if (speed < 0) file.Report(element, "A speed can't be negative.");
        // Playhead goes through the events in sequence and stops at the first that isn't due, so
        // an unsorted one would hold up those behind it. The sort is stable: events at the same
        // time keep the order of the file.
        var events = element.Elements().Select(ReadEvent).OfType<ClipEvent>().OrderBy(e => e.At).ToArray();
        // The first state of a name is kept. A negative speed counts as 0, so the clip stands
        // still, because Playhead only looks for events forwards.
        if (_states.Exists(known => known.Name == name)) file.Report(element, $"The state {name} stands there twice.");
        else _states.Add(new ClipState(name, clip, loop, Math.Max(0, speed), events));
    }

    private ClipEvent? ReadEvent(XElement element)
    {
        if (element.Name != "event")
        {
            file.Report(element, $"A state has events, no <{element.Name}>.");
            return null;
        }
        var attributes = new Attributes(file, element);
        var at = attributes.Value("at", 0f);
        var method = attributes.Text("call");
        var template = attributes.Asset<Template>("template");
        // A "text" attribute wins when a template is given too.
        object? argument = attributes.Has("text") ? attributes.Text("text") : template;
        attributes.End();
        if (at is >= 0 and <= 1) return new ClipEvent(at, method, argument);
        file.Report(element, "An event's \"at\" lies between 0 and 1, the clip's end.");
        return null;
    }

    private void ReadWay(XElement element)
    {
        var attributes = new Attributes(file, element);
        var from = attributes.Text("from");
        var target = attributes.Text("to");
        var seconds = attributes.Value("time", 0f);
        float? exit = attributes.Has("exit") ? attributes.Value("exit", 1f) : null;
        var when = attributes.Text("when", "");
        attributes.End();
        var conditions = when.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(text => ReadCondition(text, element)).ToArray();
        var to = _states.Find(state => state.Name == target);
        // "&&" binds before "||", so "*" means all states but the target, while a state named
        // outright may lead to itself. With states A, B and C, a way from "*" to B is added to A
        // and C.
        var sources = _states.FindAll(state => state.Name == from || from == "*" && state != to);
        if (to == null) file.Report(element, $"There is no state \"{target}\".");
        if (sources.Count == 0 && from != "*") file.Report(element, $"There is no state \"{from}\".");
        // A transition with a mistake in its conditions is left out, or it would open too early.
        if (to == null || conditions.Contains(null)) return;
        foreach (var source in sources) source.Ways.Add(new StateWay(to, seconds, exit, [.. conditions.Select(condition => condition!.Value)]));
    }

    /// <summary>
    /// Null stands for a mistake, on which ReadWay gives up the whole transition.
    /// </summary>
    private Condition? ReadCondition(string text, XElement element)
    {
        var parts = ConditionForm().Match(text);
        var place = _params.FindIndex(known => known.Name == parts.Groups["name"].Value);
        if (!parts.Success || place < 0)
        {
            file.Report(element, parts.Success ? $"There is no parameter {parts.Groups["name"].Value}." : $"\"{text}\" is no condition.");
            return null;
        }
        // A bare name tests against 0: "jump" becomes '!' with 0, which holds while the value is
        // not 0, and "!jump" becomes '=' with 0.
        if (!parts.Groups["compare"].Success) return new Condition(place, parts.Groups["not"].Length > 0 ? '=' : '!', 0);
        // "speed>0.5" gives '>' and 0.5. The expression lets only plain decimal numbers through to
        // this point.
        return new Condition(place, parts.Groups["compare"].Value[0], (float)TextValue.Read(typeof(float), parts.Groups["value"].Value)!);
    }

    /// <summary>
    /// ReadWay splits at spaces, so a condition is written without any: "speed&gt;-1.5" fits, but
    /// "speed&gt;=1", "speed&gt;.5" and "!speed&gt;1" don't.
    /// </summary>
    [GeneratedRegex(@"^(?<not>!?)(?<name>\w+)$|^(?<name>\w+)(?<compare>[<>=])(?<value>-?\d+(\.\d+)?)$")]
    private static partial Regex ConditionForm();
}
