/*
 * Turns a Transform or Rect element into values on the first component of an object plan, which
 * TreeBuild maps to the object's transform. Read picks an attribute table by the element's name;
 * Set then finds the members through MemberTable, parses the text and stores fixed values. An
 * unknown attribute or unreadable value is reported to the scope, and reading goes on with the
 * next attribute.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads the elements that place an object. Their attributes have short names, which differ from those of the members.</summary>
internal static class TransformReader
{
    private static readonly Dictionary<string, string[]> _places = new()
    {
        ["position"] = [nameof(Transform.LocalPosition)],
        ["rotation"] = [nameof(Transform.LocalRotation)],
        ["scale"] = [nameof(Transform.LocalScale)],
    };

    private static readonly Dictionary<string, string[]> _rectangles = new()
    {
        ["anchors"] = ["AnchorMin", "AnchorMax"],
        ["pivot"] = ["Pivot"],
        ["position"] = ["AnchoredPosition"],
        ["size"] = ["SizeDelta"],
        ["rotation"] = [nameof(Transform.LocalRotation)],
        ["scale"] = [nameof(Transform.LocalScale)],
    };

    public static void Read(ObjectPlan plan, XElement element, ReadScope scope)
    {
        var rectangle = element.Name == "Rect";
        // TreeReader puts a plain Transform at index 0, so the first Rect element swaps in a
        // RectTransform and drops whatever was set on the old one. A later Rect keeps the
        // component and changes just the members it names.
        if (rectangle && !plan.HasRectangle) plan.Components[0] = new ComponentPlan(typeof(RectTransform), scope.PlaceOf(element));
        var component = plan.Components[0];
        component.Place = scope.PlaceOf(element);
        foreach (var attribute in element.Attributes())
        {
            if ((rectangle ? _rectangles : _places).TryGetValue(attribute.Name.LocalName, out var members)) Set(component, members, attribute, scope);
            else scope.Report(attribute, $"<{element.Name}> has no attribute {attribute.Name}.");
        }
    }

    private static void Set(ComponentPlan component, string[] names, XAttribute attribute, ReadScope scope)
    {
        var members = names.Select(name => MemberTable.Of(component.Type).Find(name)!).ToArray();
        if (names.Length == 2)
        {
            // Four numbers fill two members: 0, 0, 1, 1 as anchors gives AnchorMin (0, 0) and
            // AnchorMax (1, 1).
            if (TextValue.Read(typeof(Vector4), attribute.Value) is Vector4 both)
            {
                component.Set(members[0], new FixedValue(new Vector2(both.X, both.Y)));
                component.Set(members[1], new FixedValue(new Vector2(both.Z, both.W)));
                return;
            }
        }
        else if (TextValue.Read(members[0].Type, attribute.Value) is { } value)
        {
            // Min turns (1, -2, 1) into (0, -2, 0), so one negative part is enough for the report.
            // The value is still set.
            if (value is Vector3 scale && attribute.Name == "scale" && Vector3.Min(scale, Vector3.Zero) != Vector3.Zero)
                scope.Report(attribute, "A scale can't be negative.");
            component.Set(members[0], new FixedValue(value));
            return;
        }
        scope.Report(attribute, $"{attribute.Name} can't be \"{attribute.Value}\".");
    }
}
