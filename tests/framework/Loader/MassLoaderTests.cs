/*
 * Runs the mass loader against small local servers and checks attempts, mirror, failures,
 * cancelling, proxy, timeout and unpacking. Serve starts a server with a scripted answer, Load
 * starts the loader, and Pump runs frames until the promise is settled. Most scenarios count the
 * requests a server received, because that tells a retry from a skipped item. Several run once for
 * each of two item types, so both ways of downloading must behave alike.
 */
using System.IO.Compression;
using System.Net;

namespace Framework.Tests.Loader;

public sealed class MassLoaderTests : HostFixture
{
    private static readonly TestServer.Answer _missing = new("gone", 404, "text/plain");

    private readonly List<TestServer> _servers = [];

    public MassLoaderTests() => MainThreadDispatcher.AddDispatcherToScene();

    [Theory]
    [InlineData(LoadingType.XML_CONFIG)]
    [InlineData(LoadingType.XML_CONFIG_WEB)]
    public void A_configuration_is_downloaded_and_read(LoadingType type)
    {
        // The byte order mark, the space and the line break around the XML must not disturb its
        // reading.
        var server = Serve(_ => "\uFEFF <config><a>1</a></config>\n");
        var (items, _) = Load(MassLoader.Create().BaseUrl(server.Url).AddItem("config", "/config?x=1", type));
        var item = (IConfigLoadingItem)Assert.Single(items!.Items);
        Assert.Equal("1", item.GetConfig().GetString("a"));
        Assert.False(item.IsEmpty());
        Assert.Null(items.GetItem<TextLoadingWebItem>("other"));
        // GetItem also checks the class: for the web type the id exists, but the item is no
        // ConfigLoadingItem and the result is null.
        Assert.Equal(type == LoadingType.XML_CONFIG, items.GetItem<ConfigLoadingItem>("config") != null);
    }

    [Theory]
    [InlineData(LoadingType.TEXT)]
    [InlineData(LoadingType.TEXT_WEB)]
    public void The_mirror_is_used_when_all_attempts_at_the_address_have_failed(LoadingType type)
    {
        // Without MaxTries an address gets three attempts. The server fails all of them; the
        // mirror fails the requests with index 0 and 1 and answers the third, which gives three
        // requests on each side.
        var (server, mirror) = (Serve(_ => _missing), Serve(request => request.Index < 2 ? _missing : "text"));
        var (items, _) = Load(MassLoader.Create().BaseUrl(server.Url).MirrorUrl(mirror.Url).AddItem("a", "/a", type));
        Assert.Equal((3, 3), (server.Requests.Count, mirror.Requests.Count));
        Assert.True(items!.IsCompleted());
        var mirrored = Assert.Single(LogLines.Events, line => line.FormattedMessage.StartsWith("MirrorUrl upload was successful"));
        Assert.Equal("true", mirrored.Properties["ResolvedByIp"]);
    }

    [Fact]
    public void All_items_are_tried_and_the_failed_ones_named()
    {
        // The base address ends in a slash here and the item paths have none, while other tests do
        // it the other way round.
        var server = Serve(request => request.Path == "bad" ? _missing : "text");
        var loader = MassLoader.Create().BaseUrl(server.Url + "/").MaxTries(1)
            .AddItem("first", "bad", LoadingType.TEXT).AddItem("second", "good", LoadingType.TEXT);
        var error = Assert.IsType<LoaderError>(Load(loader).Error);
        Assert.Equal("Finished with fault items: [['first': See previous logs. Code=404]] and cancelled items []", error.Message);
        // The error carries the whole collection, so an item that did load can still be used after
        // the failure.
        Assert.Equal("text", error.Items.GetItem<TextLoadingItem>("second")!.Data);
        Assert.Equal(["bad", "good"], server.Requests.Select(request => request.Path));
        // No helper object of the downloads may stay in the scene.
        Assert.Empty(Scenes.FindAll<TextLoadingItem.LoadingBootstrap>());
    }

    /// <summary>
    /// After the first failure the second item is never requested, hence the single request. The
    /// failed item is listed among the cancelled ones too.
    /// </summary>
    [Fact]
    public void The_first_failure_can_stop_the_whole_load()
    {
        var server = Serve(_ => _missing);
        var loader = MassLoader.Create().BaseUrl(server.Url).MaxTries(1).StopOnError(true)
            .AddItem("first", "/a", LoadingType.TEXT_WEB).AddItem("second", "/b", LoadingType.TEXT_WEB);
        var error = Assert.IsType<LoaderError>(Load(loader).Error);
        Assert.StartsWith("Item first loading error with message ", error.Message);
        Assert.Equal(["first", "second"], error.Items.GetCancelledItems().Select(item => item.ItemId));
        Assert.Single(server.Requests);
    }

    /// <summary>
    /// Stop leaves the promise open for good, neither resolved nor rejected, so callers must not
    /// wait for it. Before that, a second Start throws while the load is running. After Stop a new
    /// Start is accepted, but the item remains cancelled and the load ends with an error.
    /// </summary>
    [Fact]
    public void A_stopped_load_is_never_settled_and_a_new_start_names_its_items_as_cancelled()
    {
        var loader = MassLoader.Create().BaseUrl(Serve(_ => "text").Url).AddItem("a", "/a", LoadingType.TEXT);
        var settled = false;
        loader.Start().Then(_ => { settled = true; }, _ => settled = true);
        Assert.Throws<InvalidOperationException>(loader.Start);
        loader.Stop();
        Frames(5);
        Assert.False(settled);
        Assert.Equal("Finished with fault items: [] and cancelled items [a]", Load(loader).Error!.Message);
        // A loader without items succeeds with an empty collection.
        Assert.Empty(Load(MassLoader.Create()).Value!.Items);
    }

    [Theory]
    [InlineData(LoadingType.XML_CONFIG)]
    [InlineData(LoadingType.XML_CONFIG_WEB)]
    public void The_systems_proxy_is_used_for_other_machines_only(LoadingType type)
    {
        var (server, proxy, before) = (Serve(_ => "<config><from>server</from></config>"), Serve(_ => "<config><from>proxy</from></config>"), HttpClient.DefaultProxy);
        // The default proxy belongs to the whole process, so the finally block has to restore it
        // even when a check fails, or later tests would use this one.
        HttpClient.DefaultProxy = new WebProxy(proxy.Url);
        try
        {
            Assert.Equal("server", Ask(server.Url));
            // This host name cannot be resolved, so an answer is possible only through the proxy.
            // The local server above must be reached directly.
            Assert.Equal("proxy", Ask("http://elsewhere.invalid"));
        }
        finally
        {
            HttpClient.DefaultProxy = before;
        }

        string? Ask(string url) =>
            ((IConfigLoadingItem)Load(MassLoader.Create().BaseUrl(url).AddItem("a", "/a", type)).Value!.Items[0]).GetConfig().GetString("from");
    }

    /// <summary>
    /// The answer would take 5000 ms, but each attempt gives up after 200 ms of silence. Two
    /// requests show that a timeout counts as a failed attempt and is repeated.
    /// </summary>
    [Fact]
    public void A_silent_server_becomes_a_failure()
    {
        var server = Serve(_ => new TestServer.Answer("late", delayMs: 5000));
        var loader = MassLoader.Create().BaseUrl(server.Url).MaxTries(2).TimeoutMillis(200).AddItem("a", "/a", LoadingType.TEXT_WEB);
        Assert.Contains("Nothing received for 200 ms", Load(loader).Error!.Message);
        Assert.Equal(2, server.Requests.Count);
    }

    [Fact]
    public void An_archive_is_unpacked_into_a_file_of_its_own()
    {
        var archive = new MemoryStream();
        // The archive's directory is written when the ZipArchive is disposed, so this block has to
        // end before the bytes are taken. The entry's writer is closed first, at the end of the
        // same block.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
        {
            // An entry for a folder has no content and must not be taken for the bundle.
            zip.CreateEntry("folder/");
            using var entry = new StreamWriter(zip.CreateEntry("folder/bundle").Open());
            entry.Write("content");
        }
        var server = Serve(_ => new TestServer.Answer(archive.ToArray(), ContentType: "application/zip"));
        var loader = MassLoader.Create().BaseUrl(server.Url).AddItem("pack", "/pack", LoadingType.ZIPPED_BUNDLE);
        var progress = new List<float>();
        var load = loader.Start();
        // The listener is attached before the first frame runs, so no report is missed. Repeated
        // values are removed before the comparison below.
        load.Progress(progress.Add);
        var pack = Pump(load).Value!.GetItem<BundleLoadingItem>("pack")!.GetBundleItem();

        Assert.Equal(("pack", 7), (pack.PackName, pack.GetPackSize()));
        Assert.Equal([0.8f, 1], progress.Distinct());
        var target = Path.Combine(DataFolder, "pack.bundle");
        pack.Move(target);
        Assert.Equal("content", File.ReadAllText(target));
        // Move takes the unpacked file out of Temp, and nothing else may remain there.
        Assert.Empty(Directory.GetFileSystemEntries(Path.Combine(DataFolder, "Temp")));
    }

    /// <summary>
    /// The answer is plain text, so the download works but the unpacking fails, and what was
    /// already stored in Temp must be deleted.
    /// </summary>
    [Fact]
    public void A_broken_archive_leaves_nothing_behind()
    {
        var server = Serve(_ => "no archive");
        var loader = MassLoader.Create().BaseUrl(server.Url).MaxTries(1).AddItem("pack", "/pack", LoadingType.ZIPPED_BUNDLE);
        Assert.IsType<LoaderError>(Load(loader).Error);
        Assert.Empty(Directory.GetFileSystemEntries(Path.Combine(DataFolder, "Temp")));
    }

    /// <summary>
    /// The servers are stopped first; then the base class disposes the host and deletes the data
    /// folder.
    /// </summary>
    public override void Dispose()
    {
        foreach (var server in _servers) server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The server is put into the list at once, so Dispose stops it even if the test fails.
    /// </summary>
    private TestServer Serve(Func<TestServer.Request, TestServer.Answer> answer)
    {
        _servers.Add(new TestServer(answer));
        return _servers[^1];
    }

    private (LoadingCollection? Value, Exception? Error) Load(MassLoader loader) => Pump(loader.Start());

    /// <summary>Runs frames in real time, because downloads through the standard HTTP client know nothing of simulated time.</summary>
    private (T? Value, Exception? Error) Pump<T>(IPromise<T> promise)
    {
        (T?, Exception?)? outcome = null;
        // The nullable tuple tells "not settled yet" from a promise that was settled with a null
        // value.
        promise.Then(value => { outcome = (value, null); }, error => outcome = (default, error));
        // 2000 rounds of at least 5 ms bound the wait to ten seconds or somewhat more. Each frame
        // advances the engine by the same 5 ms, which keeps simulated time roughly level with real
        // time.
        for (var i = 0; outcome == null && i < 2000; i++)
        {
            Thread.Sleep(5);
            Host.Frame(0.005);
        }
        return outcome ?? throw new TimeoutException("The promise was never settled");
    }
}
