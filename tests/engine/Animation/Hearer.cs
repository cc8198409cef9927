/*
 * Serves the animator tests as a receiver: clip events call its private methods by name, text or
 * template becomes their argument, and During lets a test step in.
 */
namespace Engine.Tests;

/// <summary>Writes down the clip events that reach it.</summary>
public class Hearer : SceneComponent
{
    public List<string> Heard { get; } = [];
    public Action<string>? During { get; set; }

    private void OnStep() => Hear("step");
    private void OnEnd() => Hear("end");
    private void OnPlaySound(string name) => Hear($"sound {name}");
    private void StartEffect(Template effect) => Hear($"effect {effect.Name}");

    private void Hear(string text)
    {
        Heard.Add(text);
        During?.Invoke(text);
    }
}

/// <summary>
/// Inherits the handlers, so one object can carry two receivers of different types.
/// </summary>
public class OtherHearer : Hearer;
