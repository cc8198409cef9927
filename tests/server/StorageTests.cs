/*
 * Checks what the server keeps on disk and how it starts when something there is damaged, missing,
 * locked away or shared. Tests on a TestServer usually stop it, alter its folder or clock, and
 * restart it on the same folder; balances then show which data it went on from, counted from a new
 * player's 50 buttons. Others start LocalGameServer directly or try Secrets, UdpSink and
 * RollingFile without a server, in a TestFolder that is deleted last.
 */
using System.Globalization;
using System.Net;
using System.Net.Sockets;

namespace GameServer.Tests;

public sealed class StorageTests
{
    [Fact]
    public async Task GoesOnFromItsLastCopyWhenTheFileIsDamaged()
    {
        await using var server = await TestServer.Start();
        using (var game = await server.Player())
            await game.Call("buttons/add", ("buttonCount", 5));
        // A restart on the next day leaves a copy dated 2 June, the one the server has to fall
        // back on below.
        server.Clock.Pass(hours: 24);
        await server.Restart();
        using (var game = server.Client())
        {
            await game.SignIn();
            await game.Call("buttons/add", ("buttonCount", 7));
        }

        // The server has to let go of the database before the test writes into it.
        await server.Running.StopAsync();
        var file = Path.Combine(server.Folder, "game.db");
        await using (var stream = File.OpenWrite(file))
        {
            // OpenWrite does not truncate, so the first 4096 bytes stay intact and the file still
            // begins like a database; only the 16384 bytes after them are wiped.
            stream.Position = 4096;
            stream.Write(new byte[16384]);
        }
        // The time is read before the restart, because the reported loss must name the copy as it
        // was then.
        var copyMade = File.GetLastWriteTime(Path.Combine(server.Folder, "backup", "game-20260602.db"));
        await server.Restart();
        using var later = server.Client();
        await later.SignIn();
        // The copy also has what the player earned after the day's first copy.
        Assert.Equal(62, await later.Buttons());
        // The damaged file is set aside under a new name, not deleted. Its -wal and -shm
        // companions may be moved with it and are not counted.
        var damaged = Assert.Single(Directory.GetFiles(server.Folder, "game.db.damaged-*"), name => !name.EndsWith("-wal") && !name.EndsWith("-shm"));
        Assert.Equal(new DataLoss(damaged, copyMade), server.Running.Loss);
        // The loss is reported only by the start that met it; the next one finds a sound file.
        await server.Restart();
        Assert.Null(server.Running.Loss);
    }

    /// <summary>
    /// A missing file and one of zero length must both count as lost, not as a new, empty game. The
    /// 55 buttons are the first 50 and the 5 added before the copy.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task GoesOnFromItsLastCopyWhenTheFileIsLost(bool emptied)
    {
        await using var server = await TestServer.Start();
        using (var game = await server.Player())
            await game.Call("buttons/add", ("buttonCount", 5));
        server.Clock.Pass(hours: 24);
        await server.Restart();

        await server.Running.StopAsync();
        var file = Path.Combine(server.Folder, "game.db");
        File.Delete(file);
        if (emptied)
            await File.WriteAllBytesAsync(file, []);
        await server.Restart();
        using var later = server.Client();
        await later.SignIn();
        Assert.Equal(55, await later.Buttons());
    }

    [Fact]
    public async Task CopiesMadeWithAWrongClockAreDeletedBeforeTodays()
    {
        await using var server = await TestServer.Start();
        var now = server.Clock.Now;
        // These starts leave copies dated 1, 2 and 3 June 2030, which all sort after the real
        // date.
        for (var day = 0; day < 3; day++)
        {
            server.Clock.Now = now.AddYears(4).AddDays(day);
            await server.Restart();
        }
        server.Clock.Now = now.AddDays(1);
        await server.Restart();
        // Today's copy has the lowest date of the four, yet it stays and the oldest of the others
        // goes. Deleting purely by date would remove the copy just made.
        Assert.Equal(["game-20260602.db", "game-20300602.db", "game-20300603.db"], Copies(server));
    }

    [Fact]
    public async Task KeepsThreeCopiesOneADayInAnyLanguage()
    {
        // The Thai culture counts years in the Buddhist calendar, where 2026 is 2569. It is set
        // before the server starts because the culture flows into the calls made from here.
        CultureInfo.CurrentCulture = new CultureInfo("th-TH");
        await using var server = await TestServer.Start();
        // Ten starts 12 hours apart cover five days, so several fall on one date and must share
        // one copy; the last three dates remain.
        for (var start = 0; start < 10; start++)
        {
            server.Clock.Pass(hours: 12);
            await server.Restart();
        }
        Assert.Equal(["game-20260604.db", "game-20260605.db", "game-20260606.db"], Copies(server));
    }

    [Fact]
    public async Task MakesNewKeysWhenTheirFileIsDamaged()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        var before = server.Running.Secrets;
        await server.Running.StopAsync();
        await File.WriteAllTextAsync(Path.Combine(server.Folder, "server.json"), "{\"deviceSecret\":\"\"}");
        await server.Restart();

        Assert.NotEqual(before.DeviceSecret, server.Running.Secrets.DeviceSecret);
        using var later = server.Client();
        // The old login and password no longer work with the new keys, but signing in by device
        // still leads to the same player.
        Assert.Equal("""{"resultCode":2}""", (await later.Send("auth/login", ("userId", game.Login), ("password", game.Password), ("version", "1"))).Text);
        await later.SignIn();
        Assert.Equal(game.Id, later.Id);
    }

    [Fact]
    public async Task TakesAnotherPortWhenItsOwnIsTaken()
    {
        // Port 0 lets the system choose a free port, which this listener then holds while the
        // server asks for it.
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        var port = ((IPEndPoint)other.LocalEndpoint).Port;
        await using var server = await TestServer.Start(options => options with { Port = port });
        Assert.NotEqual(port, new Uri(server.Running.Address).Port);
        using var game = await server.Player();
    }

    [Fact]
    public async Task TwoServersShareOneFolder()
    {
        await using var server = await TestServer.Start();
        // Declared after the first server, this one is disposed before it, so it has stopped by
        // the time the shared folder is deleted.
        await using var second = await LocalGameServer.StartAsync(new ServerOptions { DataFolder = server.Folder, Port = 0, Clock = server.Clock });
        using var here = await server.Player();
        using var there = new GameClient(second.Address, "") { Token = here.Token };
        // Half of the 200 calls go to each server at once, with a token that only the first one
        // issued. A lost update would leave less than 50 + 200.
        await Task.WhenAll(Enumerable.Range(0, 200).Select(n => (n % 2 == 0 ? here : there).Call("buttons/add", ("buttonCount", 1))));
        Assert.Equal(250, await there.Buttons());
    }

    [Fact]
    public async Task ServersThatStartTogetherForTheFirstTimeShareTheirKeys()
    {
        using var folder = new TestFolder();
        // Task.Run puts the starts on separate threads so that they really overlap. Distinct
        // compares the keys by value, so one result means all servers hold equal keys.
        var servers = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => Task.Run(() =>
            LocalGameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, Port = 0 }))));
        Assert.Single(servers.Select(server => server.Secrets).Distinct());
        foreach (var server in servers)
            await server.StopAsync();

        // Servers seldom create the file of keys at the same moment, so let many try it many times.
        for (var round = 0; round < 50; round++)
        {
            var fresh = folder.File($"round{round}");
            Assert.Single((await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Task.Run(() => Secrets.Load(fresh))))).Distinct());
        }
    }

    [Fact]
    public async Task ALogThatCannotBeWrittenFailsNoCall()
    {
        using var folder = new TestFolder();
        var log = folder.File("server.log");
        // A directory in the place of the log file makes each attempt to write it fail, and
        // registering must succeed all the same.
        Directory.CreateDirectory(log);
        await using var server = await LocalGameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, Port = 0 });
        using var game = new GameClient(server.Address, server.Secrets.DeviceSecret);
        await game.Register();
        // Once the way is free the same server must log again, so a failed write may not switch
        // the log off for good.
        Directory.Delete(log);
        await game.Buttons();
        Assert.Contains("user/me", await File.ReadAllTextAsync(log));
    }

    [Fact]
    public async Task CollectsDatagramsWhenTold()
    {
        using var folder = new TestFolder();
        using (var log = new ServerLog(folder.Path, TimeProvider.System))
        using (var sink = new UdpSink(0, folder.File("metrics.log"), log))
        using (new UdpSink(sink.Port, folder.File("never.log"), log))
        using (var game = new UdpClient())
        {
            game.Connect(IPAddress.Loopback, sink.Port);
            // These bytes are not valid UTF-8. They must neither end the sink nor reach the file.
            game.Send([0xff, 0xfe]);
            game.Send("load,stage=10 value=1\n"u8);
            // Datagrams arrive in their own time, so this waits up to 6000 times 10 ms, one
            // minute. The file is read only after the sink is disposed.
            for (var wait = 0; wait < 6000 && !File.Exists(folder.File("metrics.log")); wait++)
                await Task.Delay(10);
        }
        Assert.Equal("load,stage=10 value=1\n", await File.ReadAllTextAsync(folder.File("metrics.log")));
    }

    [Fact]
    public void AFileOfLinesStartsAnewAtItsLimit()
    {
        using var folder = new TestFolder();
        using (var file = new RollingFile(folder.File("log"), limit: 10))
        {
            for (var line = 0; line < 9; line++)
                file.Line($"line {line}");
        }
        // A line takes at least 7 bytes with its line break, so the second one passes the limit of
        // 10 and the third starts a new file. Pairs result, and only the last full pair is kept as
        // the old file.
        Assert.Equal(["line 6", "line 7"], File.ReadAllLines(folder.File("log.old")));
        Assert.Equal(["line 8"], File.ReadAllLines(folder.File("log")));
    }

    [Fact]
    public void The_keys_are_there_also_where_no_server_ever_ran()
    {
        using var folder = new TestFolder();
        // Neither of the two nested folders exists, so the first load has to create them and store
        // the keys that the second reads.
        var fresh = Path.Combine(folder.Path, "game", "server");
        Assert.Equal(Secrets.Load(fresh), Secrets.Load(fresh));
    }

    /// <summary>
    /// The file system promises no order, so the names are sorted; with year, month and day in them
    /// that is also the order of dates.
    /// </summary>
    private static IEnumerable<string?> Copies(TestServer server) =>
        Directory.GetFiles(Path.Combine(server.Folder, "backup")).Select(Path.GetFileName).Order();
}
