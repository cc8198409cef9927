/*
 * Starts and stops a game server that Kestrel serves on the loopback address. StartAsync opens the
 * logs, the database and, if asked, two UDP sinks, then builds the call table, and listens only
 * when all that is ready, so no request meets a half-built server. What must be closed goes into
 * one list, which passes to the new instance on success and is closed at once on failure.
 * StopAsync goes the other way: the host stops first, then the last backup is made from the still
 * open database, then the list is closed.
 */
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace GameServer;

/// <summary>A running game server that only this machine can reach.</summary>
public sealed class LocalGameServer : IAsyncDisposable
{
    /// <summary>
    /// Both ports go to the UDP sinks and to RemoteConfig.Make, so the constants keep the two sides
    /// in step. Unlike the HTTP port they have no substitute: if one is taken, its sink collects
    /// nothing.
    /// </summary>
    private const int LogPort = 5142;
    private const int MetricsPort = 8089;

    private static readonly TimeSpan _longestGoodbye = TimeSpan.FromSeconds(5);

    /// <summary>
    /// In the order of opening, which Close relies on. A started server holds at least its log, its
    /// event log and its store here, so an empty list means that it was closed before.
    /// </summary>
    private readonly List<IDisposable> _open;
    private readonly WebApplication _host;
    private readonly Action _makeLastCopy;

    private LocalGameServer(WebApplication host, Secrets secrets, List<IDisposable> open, DataLoss? loss, Action makeLastCopy)
    {
        _host = host;
        _open = open;
        _makeLastCopy = makeLastCopy;
        Secrets = secrets;
        Loss = loss;
        // Read only after the start, when Kestrel has put the port that it really bound in place
        // of a requested 0. Single fits because Build sets up one endpoint.
        Address = host.Urls.Single();
    }

    /// <summary>Without a "/" at its end.</summary>
    public string Address { get; }

    public Secrets Secrets { get; }

    /// <summary>What was damaged when the server started. Null when all was well.</summary>
    public DataLoss? Loss { get; }

    /// <summary>Returns when the server listens.</summary>
    /// <exception cref="Exception">The data folder can't be used, or the game's data are damaged.</exception>
    public static async Task<LocalGameServer> StartAsync(ServerOptions options)
    {
        var open = new List<IDisposable>();
        try
        {
            PrivateFolder.Make(options.DataFolder);
            var secrets = Secrets.Load(options.DataFolder);
            var logFolder = options.LogFolder ?? options.DataFolder;
            PrivateFolder.Make(logFolder);
            var log = Opened(new ServerLog(logFolder, options.Clock));
            // Mistakes in the game's data are only noted; the start goes on unless a later step
            // throws.
            foreach (var mistake in DataCheck.Run(options.GameDataFolder).Mistakes)
                log.Note(mistake);
            var data = new GameData(options.GameDataFolder);
            var events = Opened(new EventLog(options.DataFolder));
            var backups = new Backups(options.DataFolder, log);
            // Runs before the store opens the database. The result reaches the caller as Loss.
            var loss = backups.Restore(options.Clock.GetUtcNow());
            var store = Opened(new Store(Path.Combine(options.DataFolder, "game.db")));
            await Housekeeping.Run(store, backups, options);
            var network = options.DevAccounts ? new DevNetwork(data, secrets) : null;
            if (network != null)
                await store.Write(db => network.Settle(db, options.Clock.GetUtcNow().ToUnixTimeSeconds()));
            var devStore = new DevStore(data, secrets, options.Store);
            await store.Write(devStore.Open);
            if (options.Udp)
            {
                Opened(new UdpSink(LogPort, Path.Combine(options.DataFolder, "client.log"), log));
                Opened(new UdpSink(MetricsPort, Path.Combine(options.DataFolder, "metrics.log"), log));
            }

            var calls = Calls(options, secrets, data, network, devStore, events, log);
            var signatures = options.Protect ? new Signatures(secrets.SignKey, options.Clock) : null;
            // The address comes as an argument because nothing listens yet, and Listen may end up
            // on another port than options.Port.
            var pages = new Pages(address => RemoteConfig.Make(data.Config, address, options, LogPort, MetricsPort), logFolder);
            var host = await Listen(options.Port, new Front(calls, store, pages, signatures, log, options.Clock));
            // The lambda reads the clock when the server stops, not now. From here on the instance
            // owns the list.
            return new LocalGameServer(host, secrets, open, loss, () => backups.MakeLast(store, options.Clock.GetUtcNow()));
        }
        catch
        {
            Close(open);
            throw;
        }

        // Registers an item as soon as it exists, so that a failure in any later step still closes
        // it.
        T Opened<T>(T item) where T : IDisposable
        {
            open.Add(item);
            return item;
        }
    }

    /// <summary>Finishes running calls, then closes the database.</summary>
    public async Task StopAsync()
    {
        // Running calls get up to five seconds; then the token cuts the graceful stop short.
        using (var goodbye = new CancellationTokenSource(_longestGoodbye))
            await _host.StopAsync(goodbye.Token);
        // The host goes before the store, because requests reach the store through Front.
        await _host.DisposeAsync();
        // Only on the first call: after that, the caller may already have moved or deleted the files.
        if (_open.Count > 0)
            _makeLastCopy();
        Close(_open);
    }

    public async ValueTask DisposeAsync() => await StopAsync();

    /// <summary>
    /// Objects that several groups of calls need are made once and shared: AccountCalls and
    /// UserCalls use the same acquaintances, and ConsoleCalls works on the same skins, season and
    /// gifts as the game's own calls. Without options.DevAccounts the network is null and adds
    /// nothing.
    /// </summary>
    private static CallTable Calls(ServerOptions options, Secrets secrets, GameData data, DevNetwork? network, DevStore devStore, EventLog events, ServerLog log)
    {
        var calls = new CallTable();
        var acquaintances = new Acquaintances();
        var calendar = new SeasonCalendar(options.Season);
        var inventory = new Inventory(data);
        var skins = new Skins(data, inventory);
        var gifts = new DailyGifts(data, options.Clock);
        var season = new SeasonCalls(data, calendar);
        network?.AddTo(calls);
        new AccountCalls(secrets, options, acquaintances, network).AddTo(calls);
        new UserCalls(acquaintances, season).AddTo(calls);
        new DataCalls(data, calendar, options, log).AddTo(calls);
        new ProgressCalls(events).AddTo(calls);
        SavedGames.AddTo(calls);
        new EventCalls(events).AddTo(calls);
        new ShopCalls(data, inventory).AddTo(calls);
        skins.AddTo(calls);
        new BoostCalls(data, inventory).AddTo(calls);
        new RoomCalls(data, inventory).AddTo(calls);
        gifts.AddTo(calls);
        season.AddTo(calls);
        new RatingCalls(data, log).AddTo(calls);
        if (options.Adverts != AdvertMode.Off)
        {
            new AdvertCalls(data, options.Adverts).AddTo(calls);
            new DevAdverts(options.Adverts).AddTo(calls);
        }
        devStore.AddTo(calls);
        new PurchaseCalls(data, devStore).AddTo(calls);
        new ConsoleCalls(data, skins, season, calendar, gifts, log).AddTo(calls);
        return calls;
    }

    /// <summary>
    /// Tries the port once, then any free one. If 8080 is taken, StartAsync throws an IOException,
    /// the host is disposed, and a new one is built with port 0, for which the system picks a port.
    /// A failure with port 0 is rethrown, so there is at most one retry.
    /// </summary>
    private static async Task<WebApplication> Listen(int port, Front front)
    {
        var host = Build(port);
        // This overload of Run only sets the handler that ends the request pipeline; it neither
        // starts the host nor blocks.
        host.Run(front.Answer);
        try
        {
            await host.StartAsync();
            return host;
        }
        catch (Exception error)
        {
            await host.DisposeAsync();
            // Another program may be using the port, or Windows may have reserved it: take any free one.
            if (port == 0 || error is not (IOException or SocketException))
                throw;
            return await Listen(0, front);
        }
    }

    private static WebApplication Build(int port)
    {
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Logging.ClearProviders();
        // Registered after the builder's own lifetime, so this is the one that the host resolves.
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = Forms.DrainedBody;
            kestrel.Listen(IPAddress.Loopback, port);
        });
        return builder.Build();
    }

    /// <summary>
    /// Closes the latest first, so that the server log, opened first, outlives the sinks and the
    /// store. Clearing the list makes a second call do nothing.
    /// </summary>
    private static void Close(List<IDisposable> open)
    {
        foreach (var item in Enumerable.Reverse(open))
            item.Dispose();
        open.Clear();
    }

    /// <summary>Replaces the usual lifetime, which would catch signals that the game itself must handle.</summary>
    private sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
