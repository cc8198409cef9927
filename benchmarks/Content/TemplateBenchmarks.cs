/*
 * Writes three template files into a temporary folder, loads them through an engine host, and
 * measures how long it takes to turn a template into live objects and destroy them again. The
 * private methods build the XML. Start must write the files before it asks Assets for the
 * templates, and the chair's file is needed too, because the house refers to it by name.
 */
using System.Text;
using BenchmarkDotNet.Attributes;

namespace Benchmarks.Content;

/// <summary>Creates objects from the templates of a house with 3000 parts and of a dialog.</summary>
[MemoryDiagnoser]
public class TemplateBenchmarks
{
    private readonly string _folder = Directory.CreateTempSubdirectory("benchmark").FullName;
    private EngineHost _host = null!;
    private Template _house = null!, _dialog = null!;

    [GlobalSetup]
    public void Start()
    {
        var content = Directory.CreateDirectory(Path.Combine(_folder, "content"));
        File.WriteAllText(Path.Combine(content.FullName, "chair.template.xml"), Furniture("chair", 19));
        File.WriteAllText(Path.Combine(content.FullName, "house.template.xml"), House(150));
        File.WriteAllText(Path.Combine(content.FullName, "dialog.template.xml"), Dialog(60));
        _host = new EngineHost(new HostOptions { ContentFolder = content.FullName, DataFolder = _folder });
        _house = Assets.Get<Template>("house")!;
        _dialog = Assets.Get<Template>("dialog")!;
    }

    [GlobalCleanup]
    public void End()
    {
        _host.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Destroying is part of the measured work, so no call leaves objects behind that would burden
    /// the next one.
    /// </summary>
    [Benchmark, Limit(300)]
    public void House() => EngineObject.DestroyNow(_house.Create());

    [Benchmark, Limit(5)]
    public void Dialog() => EngineObject.DestroyNow(_dialog.Create());

    private static string Furniture(string name, int parts)
    {
        var text = new StringBuilder($"<object name=\"{name}\"><SphereCollider trigger=\"true\" radius=\"1\"/>");
        for (var i = 0; i < parts; i++)
            text.Append($"<object name=\"part{i}\" layer=\"12\"><Transform position=\"{i} 0 1\" rotation=\"0 {i} 0\"/><BoxCollider size=\"1 2 3\" center=\"0 1 0\"/><MeshRenderer/></object>");
        return text.Append("</object>").ToString();
    }

    /// <summary>
    /// A chair is a root with 19 parts, so 150 things give 3000 objects besides the house's own
    /// root. The "at" element addresses one part inside the used template and gives it layer 13,
    /// where the chair says 12.
    /// </summary>
    private static string House(int things)
    {
        var text = new StringBuilder("<object name=\"house\">");
        for (var i = 0; i < things; i++)
            text.Append($"<use template=\"chair\" name=\"thing{i}\"><Transform position=\"{i * 3} 0 0\"/><at path=\"part3\" layer=\"13\"/></use>");
        return text.Append("</object>").ToString();
    }

    /// <summary>
    /// A row is two objects, the picture and the text inside it, so 60 rows and the root make 121.
    /// </summary>
    private static string Dialog(int rows)
    {
        var text = new StringBuilder("<object name=\"dialog\"><Rect anchors=\"0 0 1 1\" size=\"0 0\"/><Canvas/><UiRaycaster/>");
        for (var i = 0; i < rows; i++)
            text.Append($"<object name=\"row{i}\"><Rect position=\"0 {i * 20}\" size=\"300 20\"/><Image color=\"#20304050\"/><object name=\"text\"><Rect size=\"280 20\"/><PlainText text=\"Row {i}\" size=\"16\"/></object></object>");
        return text.Append("</object>").ToString();
    }
}
