/*
 * Supplies the components, the record and the enumeration that the test templates name in their
 * XML. Furniture has fields of many kinds and methods for events to call, while the small classes
 * each stand for one case: being found by interface, failing in the constructor, or needing
 * another component.
 */
using System.Xml.Serialization;

namespace Engine.Tests;

public enum DoorState
{
    NONE,
    OPEN_OUT,
    /// <summary>
    /// Readable as florFixed, floorFixed and FLOOR_FIXED.
    /// </summary>
    [XmlEnum("florFixed")] FLOOR_FIXED,
}

public class Distance
{
    public DoorState NextState { get; set; }
    public float InteractDistance { get; set; }
}

public class FurnitureBase : SceneComponent
{
    /// <summary>
    /// Set by count="4" in a template although it is private, underscored and declared in a base
    /// class.
    /// </summary>
    private int _count;
    public int Count => _count;
}

/// <summary>A component with every kind of field that templates can set.</summary>
public class Furniture : FurnitureBase
{
    /// <summary>
    /// Templates replace this value too, despite readonly.
    /// </summary>
    private readonly string _label = "none";

    public float Weight { get; set; } = 3;
    /// <summary>
    /// Hides the component's own Enabled. A template's enabled="false" sets the hidden one, so a
    /// test must cast to SceneComponent to see it.
    /// </summary>
    public new bool Enabled { get; set; }
    public DoorState State { get; set; }
    public Vector3 Offset { get; set; }
    public Rgba Color { get; set; }
    public SceneObject? Handle { get; set; }
    public Furniture? Other { get; set; }
    public IHinge? Hinge { get; set; }
    public Template? Effect { get; set; }
    public List<Distance> Distances { get; } = [];
    public List<string> Names { get; set; } = [];
    public SceneObject[] Parts { get; set; } = [];
    public Dictionary<string, DoorState> States { get; set; } = [];
    public Curve Curve { get; set; } = new();
    public UiEvent OnShown { get; } = new();
    public UiEvent<int> OnCounted { get; } = new();

    public string Label => _label;
    public List<string> Heard { get; } = [];

    /// <summary>
    /// Runs after the template's values are in place, so "built in" ends up behind the listed
    /// names.
    /// </summary>
    protected override void OnFieldsSet() => Names.Add("built in");

    /// <summary>
    /// The overloads show which one an event picks: fixed text, no argument, or the raised number.
    /// </summary>
    private void Hear(string text) => Heard.Add(text);
    private void Hear() => Heard.Add("nothing");
    private void Hear(int number) => Heard.Add($"number {number}");
}

public interface IHinge;

public class Hinge : SceneComponent, IHinge;

public class Faulty : SceneComponent
{
    public Faulty() => throw new InvalidOperationException();
}

[Needs(typeof(Hinge))]
public class Shutter : SceneComponent;
