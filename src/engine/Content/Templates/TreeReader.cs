/*
 * Reads template and scene XML recursively into ObjectPlans, which a TreePlan then numbers for
 * building. ReadObject first lets a use element load its template into the plan, then Overlay
 * applies the element's own attributes and children on top, so the outer file changes what the
 * inner one gave. Each file gets its own ReadScope, whose root is the starting point for reference
 * paths, and ends it after its last object is read. One TreeReader serves a whole nested read,
 * because its stack of open files is what detects templates that use themselves.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads the objects of template and scene files into plans. Mistakes are reported, and everything else is kept.</summary>
internal sealed class TreeReader
{
    /// <summary>
    /// Paths of the templates being read right now, outermost at the bottom. If A uses B and B uses
    /// A, the second A is found here and refused. Using A twice side by side is fine, since its
    /// path is popped in between.
    /// </summary>
    private readonly Stack<string> _openFiles = new();

    /// <summary>Null when the file isn't a template at all.</summary>
    public static TreePlan? ReadTemplate(AssetFile file) => new TreeReader().ReadFile(file, null) is { } root ? new TreePlan([root]) : null;

    public static TreePlan? ReadScene(AssetFile file)
    {
        if (file.Store.Xml(file) is not { } xml) return null;
        // A scene may have many roots, so a nameless plan holds them and gives reference paths a
        // common start. It doesn't become an object itself: only its children go into the
        // TreePlan.
        var scope = new ReadScope(file, new ObjectPlan(new FilePlace(file.Path, 0)));
        // A wrong root element is reported, but its children are still read, so their mistakes
        // show up in the same run.
        if (xml.Name != "scene") scope.Report(xml, "The file must start with <scene>.");
        var reader = new TreeReader();
        foreach (var element in xml.Elements())
        {
            if (element.Name.LocalName is "object" or "use") scope.Root.Add(reader.ReadObject(element, scope, null));
            else scope.Report(element, $"<{element.Name}> can't stand at the root of a scene.");
        }
        scope.End();
        // Numbering happens here, when the tree is complete. References hold plans instead of
        // indices, so they can be resolved before it.
        return new TreePlan([.. scope.Root.Children]);
    }

    /// <summary>
    /// Reads a template into the plan passed in, or into a new one. With a plan passed in, a chain
    /// of templates whose roots are use elements fills one single object, innermost file first.
    /// Both early returns come before the push, which keeps the stack balanced.
    /// </summary>
    private ObjectPlan? ReadFile(AssetFile file, ObjectPlan? into)
    {
        if (file.Store.Xml(file) is not { } xml) return null;
        if (xml.Name.LocalName is not ("object" or "use"))
        {
            file.Report(AssetFile.LineOf(xml), "The file must start with <object> or <use>.");
            return null;
        }
        _openFiles.Push(file.Path);
        var root = into ?? new ObjectPlan(new FilePlace(file.Path, AssetFile.LineOf(xml)));
        var scope = new ReadScope(file, root);
        ReadObject(xml, scope, root);
        scope.End();
        _openFiles.Pop();
        return root;
    }

    /// <summary>Reads an object into the given plan, or into a new one if that is null.</summary>
    private ObjectPlan ReadObject(XElement element, ReadScope scope, ObjectPlan? plan)
    {
        // This must run before Overlay, so that the attributes and children of the use element win
        // over those of the template.
        if (element.Name == "use") plan = ReadUsed(element, scope, plan);
        plan ??= new ObjectPlan(scope.PlaceOf(element));
        // Index 0 must hold the transform before Overlay runs: TransformReader writes to it, and
        // TreeBuild starts adding other components at index 1. A plan filled from a template
        // already has one.
        if (plan.Components.Count == 0) plan.Components.Add(new ComponentPlan(typeof(Transform), plan.Place));
        // A use element may leave out the name if its template has set one.
        if (element.Attribute("name") == null && plan.Name == "") scope.Report(element, "The object needs a name.");
        Overlay(plan, element, scope);
        return plan;
    }

    /// <summary>
    /// Returns the plan filled from the named template. On failure it gives back what was passed
    /// in, possibly null, and ReadObject then carries on with an empty object, so the rest of the
    /// element is still checked.
    /// </summary>
    private ObjectPlan? ReadUsed(XElement element, ReadScope scope, ObjectPlan? into)
    {
        var name = element.Attribute("template")?.Value;
        if (name == null)
        {
            scope.Report(element, "<use> needs a template.");
            return into;
        }
        if (scope.File.Find(AssetKinds.Of(typeof(Template))!, name, element) is not { } file) return into;
        if (_openFiles.Contains(file.Path))
        {
            scope.Report(element, $"{name} uses itself.");
            return into;
        }
        return ReadFile(file, into) ?? into;
    }

    /// <summary>Applies the attributes, components and child objects of an element to an object, which may already have some.</summary>
    private void Overlay(ObjectPlan plan, XElement element, ReadScope scope)
    {
        foreach (var attribute in element.Attributes()) ReadAttribute(plan, attribute, scope);
        // Taken after the attributes, so components that came with a model count as existing too,
        // but before the child elements, so those added below don't. ComponentFor removes entries
        // as it matches them.
        var before = plan.Components.ToList();
        foreach (var child in element.Elements())
        {
            switch (child.Name.LocalName)
            {
                case "object" or "use":
                    plan.Add(ReadObject(child, scope, null));
                    break;
                case "at":
                    // Paths are looked up at once, so an at element reaches objects from the
                    // template, the model or elements above it, but not those written further
                    // down.
                    ReadAt(plan, child, scope);
                    break;
                case "Transform" or "Rect":
                    TransformReader.Read(plan, child, scope);
                    break;
                default:
                    if (ComponentFor(plan, before, child, scope) is { } component) ReadFields(component, child, scope);
                    break;
            }
        }
    }

    private static void ReadAttribute(ObjectPlan plan, XAttribute attribute, ReadScope scope)
    {
        var text = attribute.Value;
        switch (attribute.Name.LocalName)
        {
            case "name":
                plan.Name = text;
                break;
            case "active":
                if (TextValue.Read(typeof(bool), text) is bool active) plan.Active = active;
                else scope.Report(attribute, $"active is true or false, not \"{text}\".");
                break;
            case "layer":
                if (TextValue.Read(typeof(int), text) is int and >= 0 and < 32 and var layer) plan.Layer = layer;
                else scope.Report(attribute, $"layer is a number from 0 to 31, not \"{text}\".");
                break;
            case "tag":
                plan.Tag = text;
                break;
            case "model":
                ReadModel(plan, attribute, scope);
                break;
            // These are read elsewhere, by ReadUsed and ReadAt. The conditions let them pass on
            // their own element only; on another one they fall through to the report.
            case "template" when attribute.Parent!.Name == "use":
            case "path" or "remove" when attribute.Parent!.Name == "at":
                break;
            default:
                scope.Report(attribute, $"<{attribute.Parent!.Name}> has no attribute {attribute.Name}.");
                break;
        }
    }

    /// <summary>Adds the model file that the attribute names or, after a "#", one node of it.</summary>
    private static void ReadModel(ObjectPlan plan, XAttribute attribute, ReadScope scope)
    {
        var kind = AssetKinds.Of(typeof(Model))!;
        var store = scope.File.Store;
        // The model is loaded as a whole, with the part cleared, and the part then selects the
        // node inside it.
        if (scope.File.Find(kind, attribute.Value, attribute) is not { } file || store.Get(kind, file with { Part = "" }) is not Model model) return;
        if ((file.Part == "" ? model.Root : model.Find(file.Part)) is not { } node)
        {
            scope.Report(attribute, $"{file.Path} has no node \"{file.Part}\".");
            return;
        }
        new ModelPlan(scope.PlaceOf(attribute), MaterialOf).Fill(plan, node);

        Material? MaterialOf(string name)
        {
            var material = store.Surface(name);
            if (material == null) scope.Report(attribute, $"{file.Path} needs the material {name}.");
            return material;
        }
    }

    /// <summary>
    /// Changes or removes an object below the given one. The target goes through the same Overlay,
    /// so an at element nested in it has a path relative to the target.
    /// </summary>
    private void ReadAt(ObjectPlan plan, XElement element, ReadScope scope)
    {
        var path = element.Attribute("path")?.Value ?? "";
        if (path == "" || plan.Find(path) is not { } target)
        {
            scope.Report(element, $"{plan.Name} has no object at \"{path}\".");
            return;
        }
        if (element.Attribute("remove")?.Value == "true") target.Remove();
        else Overlay(target, element, scope);
    }

    /// <summary>Finds the component that an element describes, or adds a new one.</summary>
    private static ComponentPlan? ComponentFor(ObjectPlan plan, List<ComponentPlan> before, XElement element, ReadScope scope)
    {
        var name = element.Name.LocalName;
        var types = ComponentClasses.Named(name);
        if (types.Count != 1)
        {
            scope.Report(element, types.Count == 0
                ? $"There is no component class {name}."
                : $"{name} may be {string.Join(" or ", types.Select(type => type.FullName))}: write the namespace in front.");
            return null;
        }
        // Elements are matched to existing components of exactly this class, in order. If the
        // template has two and the outer element describes three, the first two are changed and
        // the third is added. After those come components that were added just because another one
        // needed them.
        var known = before.Find(component => component.Type == types[0]) ?? plan.Components.Find(component => component.Implied && component.Type == types[0]);
        if (known == null) return AddComponent(plan, types[0], element, scope);
        // A second element of the same class describes another component.
        before.Remove(known);
        // Now it is described explicitly, so the next element of this class adds another component
        // instead of taking this one again.
        known.Implied = false;
        known.Place = scope.PlaceOf(element);
        return known;
    }

    /// <summary>
    /// Adds a component after the ones it needs, recursively, so they come earlier in the list and
    /// TreeBuild makes them first. Transforms are refused because an object has just the one at
    /// index 0.
    /// </summary>
    private static ComponentPlan? AddComponent(ObjectPlan plan, Type type, XElement element, ReadScope scope)
    {
        if (type.IsAssignableTo(typeof(Transform)))
        {
            scope.Report(element, type == typeof(RectTransform) ? "A rectangle is written <Rect>." : $"{type.Name} can't be added.");
            return null;
        }
        foreach (var needed in ComponentKind.Of(type).Needs)
        {
            // What is needed may already stand there, from the template or an element above. That
            // makes the order of elements matter: a Rect further down comes too late.
            if (plan.Get(needed) != null) continue;
            // A transform or an abstract class can't be added on its own, so these are reported.
            // The component itself is still added, and its fields get checked.
            if (needed.IsAssignableTo(typeof(Transform))) scope.Report(element, $"{type.Name} needs a <Rect> above it.");
            else if (needed.IsAbstract) scope.Report(element, $"{type.Name} needs a {needed.Name} above it.");
            else if (AddComponent(plan, needed, element, scope) is { } added) added.Implied = true;
        }
        var component = new ComponentPlan(type, scope.PlaceOf(element));
        plan.Components.Add(component);
        return component;
    }

    /// <summary>
    /// Fields yields lazily, so its mistakes are reported while this loop runs. Attributes are set
    /// before child elements.
    /// </summary>
    private static void ReadFields(ComponentPlan component, XElement element, ReadScope scope)
    {
        foreach (var (member, value) in ValueReader.Fields(component.Type, element, scope)) component.Set(member, value);
    }
}
