/*
 * Checks which saved game the server holds after saves, deletions, failures and new starts, and
 * when a game is moved to the folder for those put aside. Game builds a small saved game that fits
 * the present house unless told otherwise. Storage saves it by the game's own path, while Store
 * sends raw bytes straight to the server, so that damaged or foreign games can get there too.
 * OpenAgain then makes the program look at what it finds, and the tests read the menu, the
 * messages and the folder.
 */
namespace Noxel.Tests.Level.Snapshot;

/// <summary>Which saved game the server has, whatever happens on the way there and back.</summary>
public sealed class StorageTests : SavedGameRun
{
    [Fact]
    public void An_older_game_never_overwrites_a_newer_one()
    {
        // The left one is built first, and that makes it the older. The versions are only labels
        // to tell the two apart.
        var (older, newer) = (Game(version: "older"), Game(version: "newer"));
        Storage.Save(newer);
        // Saving the older game still reports success, though only one save was sent and it held
        // the newer game.
        Assert.True(Run.WaitFor(Storage.Save(older)));
        Assert.Equal("newer", Run.WaitFor(Storage.Load()).Version);
        Assert.Equal(1, Saves);
    }

    [Fact]
    public void A_finished_game_stays_finished()
    {
        // Built before the deletion but saved after it, like a save that was still on its way when
        // the game ended.
        var waiting = Game();
        Storage.Save(Game());
        Storage.Delete();
        Assert.False(Storage.ExistsSnapshot());
        Storage.Save(waiting);
        Assert.False(Run.WaitFor(Storage.HasSaved()));
        Assert.False(Storage.ExistsSnapshot());
        // The next game is saved again.
        Assert.True(Run.WaitFor(Storage.Save(Game())));
        Assert.True(Storage.ExistsSnapshot());
    }

    [Fact]
    public void What_the_server_refuses_or_never_gets_can_not_be_continued()
    {
        (Run.Outage.At, Run.Outage.Answer) = ("snapshot/save", "false");
        Assert.False(Run.WaitFor(Storage.Save(Game())));
        // Without an answer the call fails altogether, so Save throws, where a refusal only gave
        // false.
        Run.Outage.Answer = null;
        Assert.ThrowsAny<Exception>(() => Run.WaitFor(Storage.Save(Game())));
        Assert.False(Storage.ExistsSnapshot());
        Run.Outage.At = null;
        Assert.True(Run.WaitFor(Storage.Save(Game())));
    }

    [Theory]
    [InlineData("cut")]
    [InlineData("scrambled")]
    [InlineData("of another house")]
    [InlineData("of a house that is gone")]
    public void A_game_that_can_not_be_used_is_put_aside_and_the_player_told(string what)
    {
        // Must be at least 100 bytes long for the cut below.
        var good = TransferObjectSerializer.SerializeObject(Game());
        byte[] bytes = what switch
        {
            "cut" => good[..100],
            "scrambled" => [.. good.Select((part, place) => place % 7 == 0 ? (byte)~part : part)],
            "of another house" => TransferObjectSerializer.SerializeObject(Game(version: "other")),
            _ => TransferObjectSerializer.SerializeObject(Game(prefab: "World/House/pfCastle@embeded")),
        };
        Store(bytes);
        OpenAgain();
        Assert.Null(Scenes.Find("StartButtonContinue"));
        var file = Assert.Single(Directory.GetFiles(AsideFolder));
        // The file keeps the bytes just as the server had them, even those that can't be read.
        Assert.Equal(bytes, File.ReadAllBytes(file));
        Assert.Contains(file, Run.WaitForMessage());
        Run.Answer();
        // The second start finds nothing left on the server, so there is no new message and no
        // second file.
        OpenAgain();
        Assert.Null(GameRun.Message);
        Assert.Single(Directory.GetFiles(AsideFolder));
    }

    [Fact]
    public void A_game_that_was_put_aside_comes_back_when_it_fits_again()
    {
        Directory.CreateDirectory(AsideFolder);
        File.WriteAllBytes(Path.Combine(AsideFolder, "2030-01-01 10.00.00.game"), TransferObjectSerializer.SerializeObject(Game()));
        OpenAgain();
        Assert.NotNull(Scenes.Find("StartButtonContinue"));
        Assert.Empty(Directory.GetFiles(AsideFolder));
        // The game went back to the server and does not merely show in the menu.
        Assert.True(Run.WaitFor(Storage.HasSaved()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_that_can_not_be_restored_leads_back_to_the_menu_and_is_put_aside_the_second_time(bool hasThings)
    {
        var things = new List<ObjectSnapshot>();
        // None of these things is a player, so the game can't be restored.
        if (hasThings) things.Add(new ObjectSnapshot { SnapshotId = "1", PrefabId = "nothing", ParentGameObjectName = "pfDropTool" });
        // The version fits the house, so the menu offers the game, and it fails only when it is
        // restored.
        Assert.True(Run.WaitFor(Storage.Save(Game(things))));
        OpenAgain();
        Run.Click("StartButtonContinue");
        Run.WaitForDialog<ErrorDialog>();
        Assert.Contains("Your saved game could not be loaded.", Run.WaitForMessage());
        Run.Answer();
        // The broken start must leave nothing behind: time runs, physics isn't held and the
        // picture isn't covered.
        Assert.Equal((1, false, false), (Clock.TimeScale, Physics.Held, Camera.Covered));
        // After the first failure the game is still on the server, so the player can try once
        // more.
        Assert.True(Run.WaitFor(Storage.HasSaved()));

        OpenAgain();
        Run.Click("StartButtonContinue");
        // The second failure leads to another dialog, and now the game lies in the folder and is
        // no longer offered.
        Run.WaitForDialog<AlertDialog>();
        Assert.Contains(Assert.Single(Directory.GetFiles(AsideFolder)), Run.WaitForMessage());
        Run.Answer();
        OpenAgain();
        Assert.Null(GameRun.Message);
        Assert.Null(Scenes.Find("StartButtonContinue"));
    }

    /// <summary>When the program starts, it trusts the version of the house that the device remembers. An update of the game may have changed the house.</summary>
    [Fact]
    public void A_game_whose_house_has_changed_meanwhile_is_put_aside_when_the_player_resumes_it()
    {
        Store(TransferObjectSerializer.SerializeObject(Game([new ObjectSnapshot { SnapshotId = "1", PrefabId = "nothing", ParentGameObjectName = "pfDropTool" }], version: "other")));
        // The remembered version is set to that of the saved game, so the start lets it through.
        // The difference comes out only when the real house is loaded.
        Get<KnownHouseRepository>().Set(new KnownHouse(Config.Version, "other"));
        OpenAgain();
        Run.Click("StartButtonContinue");
        Run.WaitForDialog<AlertDialog>();
        Assert.Contains(Assert.Single(Directory.GetFiles(AsideFolder)), Run.WaitForMessage());
        Run.Answer();
        Run.WaitFor(() => GameRun.Message == null);
        Assert.False(Camera.Covered);
        Assert.Null(Scenes.Find("StartButtonContinue"));
        Assert.False(Run.WaitFor(Storage.HasSaved()));
    }

    [Fact]
    public void Lost_progress_is_told_once_with_its_copy_and_the_damaged_file()
    {
        // Has to be set before the new start, which shows it. Once told, it must not come up at
        // the next start.
        LostProgress.Untold = new LostProgress("/data/game.db.damaged", new DateTime(2026, 6, 1, 18, 3, 0));
        OpenAgain();
        var message = Run.WaitForMessage();
        Assert.Contains("its copy of 2026-06-01 18:03", message);
        Assert.Contains("/data/game.db.damaged", message);
        Run.Answer();
        OpenAgain();
        Assert.Null(GameRun.Message);
    }

    private static string AsideFolder => Path.Combine(App.DataFolder, "saved games");

    /// <summary>
    /// Without a version, the game gets that of the house prefab as it is now, so it passes as
    /// fitting. This loads the prefab and so needs a running game. Without things, the house is
    /// empty and has no player in it.
    /// </summary>
    private GameSnapshot Game(List<ObjectSnapshot>? things = null, string? version = null, string prefab = LevelPrefabs.LEVEL_PREFAB) => new()
    {
        HouseSnapshot = new HouseSnapshot { ObjectSnapshots = things ?? [] },
        GameSessionSnapshot = new GameSessionSnapshot
        {
            Prefab = prefab,
            MaxPlayerLivesCount = 5,
            PlayerLivesCount = 4,
            SessionSpawnScenarioSnapshot = new SessionSpawnScenarioSnapshot { SpawnScenarioId = "scenario1" },
            PlayerSessionSnapshot = new PlayerSessionSnapshot(),
            MonsterSessionSnapshot = new MonsterSessionSnapshot(),
        },
        Version = version ?? Run.WaitFor(Get<ResourceService>().LoadPrefab(LevelPrefabs.LEVEL_PREFAB)).Master.Get<PrefabHouseModel>()!.Version,
    };

    /// <summary>
    /// Goes past Storage, so its rules about older and finished games don't apply, and fails the
    /// test if the server refuses the bytes.
    /// </summary>
    private void Store(byte[] bytes) => Assert.True(Run.WaitFor(Get<ApiClient>().Request<bool>(
        ApiRequest.Create("snapshot/save").AddParam("gameSnapshotDto", new GameSnapshotDto(bytes)).Build())));
}
