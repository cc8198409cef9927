namespace Engine;

/// <summary>Reads all templates, scenes, controllers, clips, materials and profiles of a folder and returns all their mistakes at once.</summary>
public static class ContentChecker
{
    private static readonly Type[] _singleKinds = [typeof(AnimatorController), typeof(AnimationClip), typeof(Material), typeof(PostProfile)];

    /// <summary>Sorted by file and line; empty when all is well.</summary>
    public static List<Mistake> Run(string folder, params ITemplateRule[] rules)
    {
        var mistakes = new List<Mistake>();
        var store = new AssetStore(folder, mistakes.Add);
        foreach (var kind in _singleKinds.Select(AssetKinds.Of))
        {
            foreach (var file in store.FilesWith(kind!.Endings[0])) store.Get(kind, file);
        }
        foreach (var file in store.FilesWith(SceneFile.Ending)) TreeReader.ReadScene(file);
        foreach (var template in store.Templates) Check(template, [new AnimatorRule(), .. rules], store);
        store.Close();
        return [.. mistakes.OrderBy(mistake => mistake.File, StringComparer.Ordinal).ThenBy(mistake => mistake.Line)];
    }

    private static void Check(Template template, ITemplateRule[] rules, AssetStore store)
    {
        // Components log what they find wrong in their fields. That counts as a mistake too.
        Log.Written += Listen;
        try
        {
            _ = template.Master;
        }
        finally
        {
            Log.Written -= Listen;
        }
        foreach (var rule in rules) rule.Check(template, Report);

        void Report(EngineObject at, string text)
        {
            var (file, line) = template.PlaceOf(at);
            store.Report(new Mistake(file, line, text));
        }

        void Listen(string text, string stack, LogKind kind)
        {
            if (kind is LogKind.Exception or LogKind.Error) store.Report(new Mistake(template.File, 0, text));
        }
    }
}
