/*
 * Tests loading by names of the form "asset@pack", through promises and through callbacks, against
 * a real content folder and against FakePack. ResourceService takes the request and
 * ResourcePackManager holds the packs and their dependencies. The container supplies the hard
 * policy, so a pack is unloaded when its last reference comes back, and the counts of unloads
 * below rest on that. Host frames have to run before packaged assets arrive, which is why tests
 * use Wait or Host.RunUntil.
 */
namespace Framework.Tests.Resources;

public class ResourceServiceTests : HostFixture
{
    // Made before the base class starts the host, which lists the content.
    private readonly string _content = MakeContent();
    private readonly ResourceService _service;
    private readonly ResourcePackManager _packs;

    public ResourceServiceTests()
    {
        Container.RegisterSingleton<ResourcePackManager>();
        Container.RegisterSingleton<ResourceService>();
        Container.RegisterSingleton<IResourcePackService, HardResourcePackService>();
        Container.RegisterSingleton<IResourceDataSource, ResourceDataSource>();
        _service = Container.Resolve<ResourceService>();
        _packs = Container.Resolve<ResourcePackManager>();
    }

    /// <summary>
    /// C# runs field initialisers before the base constructor, so the folder is known when the base
    /// class asks for it. Assigned in the constructor above, it would still be null then.
    /// </summary>
    protected override string ContentFolder => _content;

    [Fact]
    public void Packaged_assets_arrive_in_a_later_frame_and_built_in_ones_at_once()
    {
        TextAsset? text = null;
        _service.LoadResource<TextAsset>("Configs/good@embeded").Then(asset => { text = asset; });
        // Still null straight after the call, so the asset cannot have arrived within it.
        Assert.Null(text);
        Assert.True(_service.IsLoadingInProgress);
        Assert.True(Host.RunUntil(() => text != null, 1));
        Assert.False(_service.IsLoadingInProgress);

        text = null;
        // The same file by another route: names in the default pack start at the content root and
        // so include "Embeded/", while names in the embeded pack start inside that folder.
        _service.LoadResource<TextAsset>("Embeded/Configs/good@default").Then(asset => { text = asset; });
        Assert.NotNull(text);
    }

    [Fact]
    public void Templates_and_configurations_load_by_name()
    {
        // Create may add "(Clone)" to the name, so the suffix is removed before comparing.
        Assert.Equal("pfBox", Wait(_service.LoadPrefab("pfBox@embeded")).Value!.Create().Name.Replace("(Clone)", ""));
        Assert.Equal("1", Wait(_service.LoadConfiguration("Configs/good@embeded")).Value!.GetString("a"));
    }

    /// <summary>
    /// Each name fails at another point: asset missing in a packaged or in the built-in pack, no
    /// separator, two separators, and an empty pack name.
    /// </summary>
    [Theory]
    [InlineData("Configs/none@embeded", "Loaded resource='Configs/none@embeded' is null")]
    [InlineData("Configs/none@default", "Loaded in BuiltInPack resource is null. Resource=Configs/none")]
    [InlineData("Configs/good", "invalid resource name Configs/good")]
    [InlineData("a@b@c", "invalid resource name a@b@c")]
    [InlineData("Configs/good@", "Unknown bundle (not loaded and registered). BundleId=")]
    public void Each_failed_load_reports_back(string name, string message)
    {
        Assert.Equal(message, Wait(_service.LoadResource<TextAsset>(name)).Error!.Message);
        Assert.Equal(message, Wait(_service.LoadConfiguration(name)).Error!.Message);

        var answers = new List<object?>();
        // Failure must still call back, with null for the asset and the caller's own parameters
        // passed through. The three calls give four answers: null and "mine", null, null.
        _service.LoadResource<TextAsset>(name, (asset, passed) => answers.AddRange([asset, passed[0]]), ["mine"]);
        _service.LoadConfiguration(name, (asset, _) => answers.Add(asset));
        Container.Resolve<IResourceDataSource>().LoadData<TextAsset>(name, answers.Add);
        Assert.True(Host.RunUntil(() => answers.Count == 4, 1));
        // The callbacks may come in any order. Sorting puts the nulls before "mine" and makes the
        // comparison independent of it.
        Assert.Equal([null, null, null, "mine"], answers.OrderBy(answer => answer as string));
        Assert.False(_service.IsLoadingInProgress);
    }

    [Fact]
    public void A_broken_configuration_reports_back()
    {
        // The promise carries the parser's exception, while the callback form can only report
        // null.
        Assert.IsType<System.Xml.XmlException>(Wait(_service.LoadConfiguration("Configs/broken@embeded")).Error);
        var answers = new List<Configuration?>();
        _service.LoadConfiguration("Configs/broken@embeded", (configuration, _) => answers.Add(configuration));
        Assert.True(Host.RunUntil(() => answers.Count == 1, 1));
        Assert.Null(answers[0]);
    }

    [Fact]
    public void Callbacks_that_fail_or_have_no_target_are_logged()
    {
        // The exception ends up in the log and does not reach the caller of LoadResource.
        _service.LoadResource<TextAsset>("Embeded/Configs/good@default", (_, _) => throw new InvalidOperationException());
        _service.LoadResource<TextAsset>("Embeded/Configs/good@default", Free);
        Assert.Contains("Error: Error at process callback for loaded resource 'Embeded/Configs/good@default' of type 'TextAsset'", LogLines.Texts);
        Assert.Contains("Warn: Target already destroyed, while loading resource 'Embeded/Configs/good@default' of type 'TextAsset'", LogLines.Texts);
    }

    [Fact]
    public void Each_load_takes_and_returns_its_reference_on_the_pack_and_its_dependencies()
    {
        var (pack, needed) = (new FakePack(), new FakePack());
        _packs.AddResourcePack("main", pack);
        // The name is taken, so this pack is refused with a warning and the first one stays in
        // use.
        _packs.AddResourcePack("main", new FakePack());
        _packs.AddResourcePack("needed", needed);
        // No pack is called "unknown", and the loads below succeed all the same.
        _packs.AddDependencies("main", ["needed", "unknown"]);
        var (first, second) = (_service.LoadResource<TextAsset>("x@main"), _service.LoadResource<TextAsset>("y@main"));
        // Each of the two loads starts both packs. Both references are held at the same time, so
        // each pack is unloaded once, after the second load has ended.
        Assert.Equal((2, 2), (pack.Loading.Count, needed.Loading.Count));
        pack.Finish();
        needed.Finish();
        Assert.Equal("x", Wait(first).Value!.Name);
        Assert.Equal("y", Wait(second).Value!.Name);
        Assert.Equal((1, 1), (pack.Unloads, needed.Unloads));
        Assert.Contains("Warn: Try to add already added pack 'main'", LogLines.Texts);
    }

    [Fact]
    public void A_failed_pack_gives_its_references_back_and_ends_all_waiting_calls()
    {
        var (pack, needed) = (new FakePack(), new FakePack());
        _packs.AddResourcePack("main", pack);
        _packs.AddResourcePack("needed", needed);
        _packs.AddDependencies("main", ["needed"]);
        var load = _service.LoadResource<TextAsset>("x@main");
        var names = _service.GetAllAssetNames("main");
        // The dependency loads well and only then does the main pack fail. Both must still be
        // released, and the two waiting calls get the same error.
        needed.Finish();
        pack.Finish(new IOException("no disk"));
        Assert.Equal("no disk", Wait(load).Error!.Message);
        Assert.Equal("no disk", Wait(names).Error!.Message);
        Assert.Equal((1, 1), (pack.Unloads, needed.Unloads));
        Assert.False(_service.IsLoadingInProgress);
    }

    [Fact]
    public void A_pack_that_fails_at_once_reports_back_too()
    {
        var pack = new FakePack();
        _packs.AddResourcePack("main", pack);
        // Throws inside LoadPack instead of rejecting a promise later. Callers must still get a
        // rejected promise and no exception.
        _packs.AddResourcePack("gone", new FakePack { OnLoad = () => throw new FileNotFoundException("gone") });
        _packs.AddDependencies("main", ["gone"]);
        Assert.Equal("gone", Wait(_service.LoadResource<TextAsset>("x@main")).Error!.Message);
        Assert.Equal("gone", Wait(_service.GetAllAssetNames("main")).Error!.Message);
        // The first call has ended before the second begins, so the count of references falls to
        // zero twice. In the test above the calls overlap, which gives one unload.
        Assert.Equal(2, pack.Unloads);
        Assert.False(_service.IsLoadingInProgress);
    }

    [Fact]
    public void Cleaning_with_a_callback_waits_for_the_end_of_a_load()
    {
        var cleaned = 0;
        // The callback is held back until a load has ended. The second load shows that it is not
        // called again.
        _packs.FreeMemory(true, () => cleaned++);
        Assert.Equal(0, cleaned);
        Wait(_packs.LoadPack("embeded"));
        Wait(_packs.LoadPack("embeded"));
        Assert.Equal(1, cleaned);
    }

    public override void Dispose()
    {
        // The host goes first, as it works with the folder that is deleted next.
        base.Dispose();
        Directory.Delete(_content, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Has to be a static method passed by name: such a delegate has a null Target, which the
    /// service takes for a destroyed object. A lambda has a target even if it captures nothing.
    /// </summary>
    private static void Free(TextAsset? asset, List<object?> passed) => throw new InvalidOperationException("must not be called");

    /// <summary>
    /// Assets are asked for without their extensions: "good.xml" is "Configs/good" and
    /// "pfBox.template.xml" is "pfBox". The good file starts with a byte order mark, which the
    /// parser must cope with, and the broken one never closes its inner element.
    /// </summary>
    private static string MakeContent()
    {
        var folder = Directory.CreateTempSubdirectory("framework-content").FullName;
        var configs = Directory.CreateDirectory(Path.Combine(folder, "Embeded", "Configs")).FullName;
        File.WriteAllText(Path.Combine(configs, "good.xml"), "\uFEFF<config><a>1</a></config>");
        File.WriteAllText(Path.Combine(configs, "broken.xml"), "<config><a></config>");
        File.WriteAllText(Path.Combine(folder, "Embeded", "pfBox.template.xml"), "<object name=\"pfBox\"/>");
        return folder;
    }
}
