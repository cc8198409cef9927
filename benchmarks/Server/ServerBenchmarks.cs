/*
 * Measures the game server through its HTTP interface: a mix of small calls from several players,
 * and saving a large game. Start launches the server, registers the players and keeps their
 * tokens, which later calls send along; Call is the one path for all requests. Beside it, a
 * separate SQLite database takes the same bytes directly, as a measure for the disk's share.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using BenchmarkDotNet.Attributes;
using GameServer;
using Microsoft.Data.Sqlite;

namespace Benchmarks.Server;

/// <summary>The game server over real HTTP, on a fresh data folder. BareWrite shows how much of SaveGame is the write to the disk.</summary>
[MedianColumn]
public class ServerBenchmarks
{
    private const int Clients = 8;
    private const int CallsPerClient = 250;
    private const int SavedGameSize = 256 << 10;

    private readonly string _folder = Directory.CreateTempSubdirectory("server-benchmark-").FullName;
    /// <summary>
    /// Random bytes do not compress, so no layer can make the 262,144 bytes smaller on the way to
    /// the disk.
    /// </summary>
    private readonly byte[] _game = RandomNumberGenerator.GetBytes(SavedGameSize);
    private LocalGameServer _server = null!;
    private HttpClient _http = null!;
    private string[] _tokens = [];
    private string _gameField = "";
    private SqliteConnection _bare = null!;

    [GlobalSetup]
    public async Task Start()
    {
        _server = await LocalGameServer.StartAsync(new ServerOptions { DataFolder = _folder, Port = 0 });
        _http = new HttpClient { BaseAddress = new Uri(_server.Address) };
        // WhenAll keeps the order of its tasks, so _tokens[0] belongs to device-0 even though the
        // registrations run at once.
        _tokens = await Task.WhenAll(Enumerable.Range(0, Clients).Select(Register));
        // The serializer writes the bytes as Base64, so the field has about 350,000 characters,
        // while BareWrite stores the raw bytes.
        _gameField = JsonSerializer.Serialize(new { @object = _game });

        _bare = new SqliteConnection($"Data Source={Path.Combine(_folder, "bare.db")}");
        _bare.Open();
        // With FULL, SQLite syncs the write-ahead log at each commit, so BareWrite includes the
        // wait for the disk.
        RunBare("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; CREATE TABLE game (id INTEGER PRIMARY KEY, data BLOB)");
    }

    [GlobalCleanup]
    public async Task Stop()
    {
        _http.Dispose();
        await _server.StopAsync();
        _bare.Dispose();
        // Disposing a connection only returns it to the pool, which keeps the database file open;
        // the pools must be emptied before the folder is deleted.
        SqliteConnection.ClearAllPools();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Time for each call of eight players at once; one call in ten changes something.</summary>
    [Benchmark(OperationsPerInvoke = Clients * CallsPerClient)]
    public Task EightClients() => Task.WhenAll(_tokens.Select(token => Task.Run(async () =>
    {
        // Each client waits for its answer before the next call, so at most eight are under way.
        // Calls 0, 10, 20 and so on write: 25 of 250 per client, 200 of the 2000 that one
        // invocation counts as.
        for (var call = 0; call < CallsPerClient; call++)
            await (call % 10 == 0 ? Call(token, "buttons/add", ("buttonCount", "1")) : Call(token, "user/me"));
    })));

    [Benchmark]
    public Task<string> SaveGame() => Call(_tokens[0], "snapshot/save", ("gameSnapshotDto", _gameField));

    [Benchmark]
    public void BareWrite()
    {
        using var command = _bare.CreateCommand();
        // Replaces the same row each time, so the table does not grow during the run.
        command.CommandText = "INSERT OR REPLACE INTO game VALUES (1, $data)";
        command.Parameters.AddWithValue("$data", _game);
        command.ExecuteNonQuery();
    }

    private async Task<string> Register(int number)
    {
        var device = $"device-{number}";
        // The proof is the MD5 of the device name, an underscore and the server's device secret,
        // in lowercase hex. The secret can be read here because the server runs in this process.
        var proof = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{device}_{_server.Secrets.DeviceSecret}")));
        var answer = await Call(null, "auth/register", ("accountId", device), ("accountType", "1"), ("version", "1"), ("deviceToken", proof));
        return JsonDocument.Parse(answer).RootElement.GetProperty("tokenInfo").GetProperty("payload").GetString()!;
    }

    private async Task<string> Call(string? token, string path, params (string, string)[] fields)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, path)
        {
            Content = new FormUrlEncodedContent(fields.Select(f => KeyValuePair.Create(f.Item1, f.Item2))),
        };
        if (token != null)
            request.Headers.Add("Authorization", "Bearer " + token);
        using var response = await _http.SendAsync(request);
        // Throws on an error status, so that a quickly refused call does not pass for a fast one.
        response.EnsureSuccessStatusCode();
        return await response.Content.ReadAsStringAsync();
    }

    private void RunBare(string sql)
    {
        using var command = _bare.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
