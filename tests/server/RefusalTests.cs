using System.Net;
using System.Text;

namespace GameServer.Tests;

public sealed class RefusalTests
{
    private const string FreePaths = "auth/register auth/authenticate auth/login time/time";

    private const string ClosedPaths = """
        auth/attach auth/detach auth/replace auth/revoke user/me user/get user/changeName feature/load descriptor/load pushNotification/saveToken
        buttons/add completedLevel/load completedLevel/add spawnScenario/load spawnScenario/save spawnScenario/delete
        session/logSessionStart session/logIterationStart session/logIterationFinish session/logSessionFinish
        snapshot/save snapshot/load snapshot/delete snapshot/hasSaved inventory/get inventory/use
        shop/buySkin shop/buyDecor shop/buyBoost shop/buyLife monster/get monster/changeSkin monster/setDefaultSkin
        boosts/get boosts/addBoost boosts/removeBoost room/get room/addDecor room/removeDecor dailyGift/get dailyGift/take
        christmas/get christmas/increaseProgress christmas/takeGift christmas/result christmas/resultWatched
        rating/save rating/top rating/friends ad/create ad/check ad/fail purchase/validate pirrow/logEvent consoleCommand/execute
        """;

    [Fact]
    public async Task OnlySignInAndTimeNeedNoToken()
    {
        await using var server = await TestServer.Start(options => options with { Adverts = AdvertMode.On });
        using var stranger = server.Client();
        var free = FreePaths.Split(' ');
        var closed = ClosedPaths.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(59, free.Length + closed.Length);

        foreach (var path in free)
            Assert.Equal(101, await stranger.Refused(path));
        foreach (var path in closed)
            Assert.Equal(10, await stranger.Refused(path));
        stranger.Token = "made-up";
        foreach (var path in closed)
            Assert.Equal(10, await stranger.Refused(path));
    }

    [Fact]
    public async Task AnExpiredTokenIsRefusedWithAnotherCodeThanAnUnknownOne()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        server.Clock.Pass(hours: 24 + 5 / 60.0);
        Assert.Equal(50, await game.Buttons());
        server.Clock.Pass(hours: 1 / 60.0);
        Assert.Equal(3, await game.Refused("user/me"));
        server.Clock.Pass(hours: 24);
        await server.Restart();
        using var later = server.Client();
        later.Token = game.Token;
        Assert.Equal(10, await later.Refused("user/me"));
    }

    public static TheoryData<string, int> Strangers => new()
    {
        { "page in a browser", 104 },
        { "other host", 104 },
        { "other port", 104 },
        { "GET", 100 },
        { "PUT", 100 },
        { "unknown path", 100 },
        { "JSON body", 101 },
        { "multipart body", 101 },
        { "7 MB", 105 },
        { "7 MB in chunks", 105 },
        { "5 MB in one field", 105 },
        { "65 fields", 105 },
    };

    [Theory]
    [MemberData(nameof(Strangers))]
    public async Task LetsOnlyTheGameIn(string what, int code)
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        using var request = new HttpRequestMessage(HttpMethod.Post, "/buttons/add");
        const string form = "buttonCount=5";
        request.Content = Form(form);
        switch (what)
        {
            case "page in a browser":
                request.Headers.Add("Origin", "http://127.0.0.1");
                break;
            case "other host":
                request.Headers.Host = new Uri(server.Running.Address).Authority.Replace("127.0.0.1", "evil.example");
                break;
            case "other port":
                request.Headers.Host = "127.0.0.1:1";
                break;
            case "GET" or "PUT":
                request.Method = new HttpMethod(what);
                break;
            case "unknown path":
                request.RequestUri = new Uri("/buttons/add/more", UriKind.Relative);
                break;
            case "JSON body":
                request.Content = new StringContent("""{"buttonCount":5}""", Encoding.UTF8, "application/json");
                break;
            case "multipart body":
                request.Content = new MultipartFormDataContent { { new StringContent("5"), "buttonCount" } };
                break;
            case "7 MB":
                request.Content = Form($"{form}&more={new string('x', 7 << 20)}");
                break;
            case "7 MB in chunks":
                request.Content = Form(string.Concat(Enumerable.Range(0, 7).Select(n => $"more{n}={new string('x', 1 << 20)}&")) + form);
                request.Headers.TransferEncodingChunked = true;
                break;
            case "5 MB in one field":
                request.Content = Form($"{form}&more={new string('x', 5 << 20)}");
                break;
            case "65 fields":
                request.Content = Form(form + string.Concat(Enumerable.Range(0, 64).Select(n => $"&more{n}=1")));
                break;
        }
        Assert.Equal(code, (await game.Send(request)).Code);
        Assert.Equal(50, await game.Buttons());
    }

    [Theory]
    [InlineData("buttons/add", 101)]
    [InlineData("buttons/add", 101, "buttonCount", "")]
    [InlineData("buttons/add", 101, "buttonCount", "0")]
    [InlineData("buttons/add", 101, "buttonCount", "1001")]
    [InlineData("buttons/add", 101, "buttonCount", "99999999999")]
    [InlineData("buttons/add", 101, "buttonCount", "5", "buttonCount", "6")]
    [InlineData("completedLevel/add", 101, "levelDifficulty", "6")]
    [InlineData("snapshot/save", 101, "gameSnapshotDto", "{")]
    [InlineData("snapshot/save", 101, "gameSnapshotDto", "null")]
    [InlineData("snapshot/save", 101, "gameSnapshotDto", "{}")]
    [InlineData("snapshot/save", 101, "gameSnapshotDto", """{"object":"no base64!"}""")]
    [InlineData("spawnScenario/save", 101, "spawnScenario", """{"levelDifficulty":"four"}""")]
    [InlineData("spawnScenario/save", 101, "spawnScenario", """{"levelDifficulty":9,"scenarioId":"a","seedNumber":1}""")]
    [InlineData("session/logSessionStart", 101, "sessionLogDto", "[[[[[[[[[[[[[[[[[[[[[[[[[[[]]]]]]]]]]]]]]]]]]]]]]]]]]]")]
    [InlineData("purchase/validate", 101, "receiptDto", "5")]
    [InlineData("user/get", 104, "userId", "999")]
    [InlineData("user/get", 101, "userId", "' OR 1=1")]
    [InlineData("buttons/add", 101, "buttonCount", "5\0")]
    [InlineData("spawnScenario/save", 101, "spawnScenario", """{"levelDifficulty":1,"scenarioId":"a\u0000","seedNumber":1}""")]
    [InlineData("session/logSessionStart", 101, "sessionLogDto", """{"place":"\ud83d"}""")]
    [InlineData("auth/detach", 101)]
    [InlineData("auth/attach", 101, "accountType", "4")]
    [InlineData("auth/login", 101, "userId", "nobody", "version", "1")]
    [InlineData("christmas/takeGift", 101)]
    public async Task RefusesWhatMakesNoSense(string path, int code, params string[] fields)
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        using var request = new HttpRequestMessage(HttpMethod.Post, "/" + path);
        request.Content = Form(string.Join('&', fields.Chunk(2).Select(f => $"{f[0]}={Uri.EscapeDataString(f[1])}")));
        Assert.Equal(code, (await game.Send(request)).Code);
        Assert.Equal(50, await game.Buttons());
        Assert.False(await game.Agrees("snapshot/hasSaved"));
    }

    [Fact]
    public async Task ChecksSignaturesWhenTold()
    {
        await using var server = await TestServer.Start(options => options with { Protect = true });
        using var game = await server.Player();
        Assert.Contains("apiProtection=\"true\"", await game.Get("/config"));
        Assert.Equal(106, await game.Refused("buttons/add", ("buttonCount", 5), ("ruid", "1")));

        async Task<Reply> Signed(string key, string id, string count)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, "/buttons/add") { Content = Form($"ruid={id}&buttonCount={count}&Version=&aim=7") };
            request.Headers.Add("tsign", Secrets.Md5($"aim=7buttonCount={count}ruid={id}Version={key}"));
            return await game.Send(request);
        }

        var key = server.Running.Secrets.SignKey;
        Assert.Equal(20, key.Length);
        Assert.Equal(106, (await Signed(key[1..] + "x", "1", "5")).Code);
        Assert.Equal("true", (await Signed(key, "1", "5")).Text);
        Assert.Equal(11, (await Signed(key, "1", "5")).Code);
        Assert.Equal("true", (await Signed(key, "2", "5")).Text);
        server.Clock.Pass(hours: 11 / 60.0);
        Assert.Equal("true", (await Signed(key, "1", "5")).Text);
    }

    [Fact]
    public async Task SendsOldGamesToTheStore()
    {
        await using var server = await TestServer.Start(options => options with { MinVersion = new Version(1, 0, 1) });
        using var game = server.Client();
        Assert.Equal(1003, await game.Refused("auth/register", game.DeviceProof));
        Assert.Equal(1003, await game.Refused("time/time", ("version", "dev-1")));
        await game.Call("time/time", ("version", "1.0.1"));
    }

    [Fact]
    public async Task AnErrorInTheServerIsAnsweredLikeARefusalAndChangesNothing()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        using (var db = new Db(Path.Combine(server.Folder, "game.db")))
            db.Script("DROP TABLE item");
        var reply = await game.Send("shop/buyBoost", ("itemId", "boostTrap"));
        Assert.Equal((HttpStatusCode.InternalServerError, 500), (reply.Status, reply.Code));
        Assert.Equal(50, await game.Buttons());
    }

    [Fact]
    public async Task SecretsAreWrittenOnlyToTheFileOfKeys()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player("device-of-ann");
        await game.Call("auth/login", ("userId", game.Login), ("password", game.Password), ("version", "1"));
        await game.Refused("auth/login", ("userId", game.Login), ("password", game.Password));
        await game.Refused("no/such/path/" + game.Token);
        await game.Refused("snapshot/save", ("gameSnapshotDto", game.Token!));
        await game.Call("descriptor/load", ("version", "1"), ("collectionsAsString", game.Token!), ("descriptorsAsString", ""));

        var keys = server.Running.Secrets;
        string[] secrets = [game.Token!, game.Password, keys.DeviceSecret, keys.PasswordKey, keys.SignKey, (string)game.DeviceProof[3].Item2];
        var files = Directory.GetFiles(server.Folder, "*", SearchOption.AllDirectories).Where(file => Path.GetFileName(file) != "server.json").ToList();
        Assert.Contains(files, file => file.EndsWith("server.log"));
        foreach (var file in files)
        {
            await using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            var text = await new StreamReader(stream, Encoding.Latin1).ReadToEndAsync();
            Assert.DoesNotContain(secrets, secret => text.Contains(secret));
        }
    }

    [Fact]
    public async Task OnlyTheirOwnerCanReadTheServersFilesAndAnExistingFolderKeepsItsPermissions()
    {
        if (OperatingSystem.IsWindows())
            return;
        const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite, Everybody = (UnixFileMode)0b111_111_111;
        using var folder = new TestFolder();
        File.SetUnixFileMode(folder.Path, Everybody);
        await using var server = await LocalGameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, LogFolder = folder.File("logs"), Port = 0 });
        Assert.Equal(Everybody, File.GetUnixFileMode(folder.Path));
        foreach (var name in new[] { "logs", "backup" })
            Assert.Equal(OwnerOnly | UnixFileMode.UserExecute, File.GetUnixFileMode(folder.File(name)));
        foreach (var name in (string[])["server.json", "game.db", "game.db-wal", .. Directory.GetFiles(folder.File("backup"))])
            Assert.Equal(OwnerOnly, File.GetUnixFileMode(folder.File(name)));
    }

    private static StringContent Form(string text) => new(text, Encoding.UTF8, "application/x-www-form-urlencoded");
}
