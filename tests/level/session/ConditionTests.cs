/*
 * Checks the answers of ConditionService to conditions written as short text such as
 * "option=oneLife;enabled=True". Condition turns the text into a descriptor, and Check sends it to
 * the service and compares IsAllowed with the expected answer. The first theory sets its state
 * directly on the session, while the second test calls SignIn, which fills the services from
 * prepared answers of _server. The configuration and Web.Handler are static and outlive a test, so
 * the code that changes them also sets them again at its end.
 */
namespace Noxel.Tests.Level.Session;

/// <summary>
/// The door model of pfExit has BlockedByTool set, and the ESCAPE_DOOR rows depend on it:
/// blockedByTool=true is allowed for that name and blockedByTool=false is not.
/// </summary>
public class ConditionTests() : LevelFixture("""<object name="pfExit"><EscapeDoorModel BlockedByTool="true"/></object>""")
{
    /// <summary>
    /// Has no effect until SignIn makes it the Web.Handler. Load then changes its Answer before
    /// each service asks.
    /// </summary>
    private readonly Outage _server = new() { At = "/" };

    /// <summary>
    /// Rows without a fourth value ask about pfExit. An unknown name and null are both denied, even
    /// for blockedByTool=false, so a missing door doesn't count as an unblocked one. "True" and
    /// "true" are read alike, and lists may have a space after the comma.
    /// </summary>
    [Theory]
    [InlineData(ConditionType.LEVEL_DIFFICULTY, "difficulty=easy, normal", true)]
    [InlineData(ConditionType.LEVEL_DIFFICULTY, "difficulty=hard", false)]
    [InlineData(ConditionType.LEVEL_OPTION, "option=oneLife;enabled=True", true)]
    [InlineData(ConditionType.LEVEL_OPTION, "option=trapKills;enabled=true", false)]
    [InlineData(ConditionType.LEVEL_OPTION, "option=trapKills;enabled=false", true)]
    [InlineData(ConditionType.TUTORIAL, "enabled=true", true)]
    [InlineData(ConditionType.TUTORIAL, "enabled=false", false)]
    [InlineData(ConditionType.QUEST, "type=darkBook;complete=false", true)]
    [InlineData(ConditionType.QUEST, "type=darkBook;complete=true", false)]
    [InlineData(ConditionType.ESCAPE_DOOR, "blockedByTool=true", true)]
    [InlineData(ConditionType.ESCAPE_DOOR, "blockedByTool=false", false)]
    [InlineData(ConditionType.ESCAPE_DOOR, "blockedByTool=true", false, "pfNowhere")]
    [InlineData(ConditionType.ESCAPE_DOOR, "blockedByTool=false", false, null)]
    [InlineData(ConditionType.PLATFORM, "deniedPlatforms=ios, android", true)]
    [InlineData(ConditionType.PLATFORM, "deniedPlatforms=windows", false)]
    [InlineData(ConditionType.CHRISTMAS_CHALLENGE, "", false)]
    [InlineData(ConditionType.NOT_CHRISTMAS_CHALLENGE, "", true)]
    [InlineData(ConditionType.CHRISTMAS_CHALLENGE_NOT_COMPLETE, "", true)]
    public void Conditions_ask_the_game(ConditionType type, string parameters, bool allowed, string? thing = "pfExit")
    {
        // The option rows rest on this: oneLife is on, while trapKills stays off and so passes
        // just with enabled=false.
        Session.Options.Add(LevelOption.ONE_LIFE);
        (Session.NeedTutorial, Session.PlayerLivesCount, Session.MaxPlayerLivesCount) = (true, 4, 5);
        Check(type, parameters, allowed, thing);
    }

    [Fact]
    public void Conditions_ask_for_what_the_player_has_and_for_the_season()
    {
        // Must come first, since the checks below compare with what it loads: the decor frost, the
        // item and skin ghost, the level EASY and a running season.
        SignIn();
        Check(ConditionType.DECOR, "hasDecorId=frost", true);
        Check(ConditionType.DECOR, "hasDecorId=roses", false);
        // Excluded decors allow the condition if the player owns none of them. He owns frost and
        // not roses, so roses with stripes passes and roses with frost doesn't.
        Check(ConditionType.EXCLUDED_DECOR, "excludedDecor0=roses;excludedDecor1=stripes", true);
        Check(ConditionType.EXCLUDED_DECOR, "excludedDecor0=roses;excludedDecor1=frost", false);
        Check(ConditionType.EXCLUDED_DECOR, "", true);
        // One owned decor is enough here: roses is missing, but frost is there. An empty list is
        // denied, whereas an empty list of excluded decors is allowed.
        Check(ConditionType.INCLUDED_DECOR, "includedDecor0=roses;includedDecor1=frost", true);
        Check(ConditionType.INCLUDED_DECOR, "includedDecor0=roses", false);
        Check(ConditionType.INCLUDED_DECOR, "", false);
        Check(ConditionType.INVENTORY, "hasInventoryId=ghost", true);
        Check(ConditionType.INVENTORY, "hasInventoryId=frost", false);
        Check(ConditionType.MONSTER_SKIN, "skin=ghost", true);
        Check(ConditionType.MONSTER_SKIN, "skin=default", false);
        Check(ConditionType.LEVEL_COMPLETED, "difficulty=easy", true);
        Check(ConditionType.LEVEL_COMPLETED, "difficulty=extreme", false);
        // The names of the features come in the parameter "difficulty", and one that is switched
        // off denies the whole list: "new" is on and "later" is off, so "new, later" fails.
        Check(ConditionType.FEATURE, "difficulty=new", true);
        Check(ConditionType.FEATURE, "difficulty=new, later", false);
        // The server's time 5000 lies between the season's start 1000 and end 9000, so the
        // challenge runs. Its last level is loaded as reached, so it no longer counts as
        // incomplete.
        Check(ConditionType.CHRISTMAS_CHALLENGE, "", true);
        Check(ConditionType.NOT_CHRISTMAS_CHALLENGE, "", false);
        Check(ConditionType.CHRISTMAS_CHALLENGE_NOT_COMPLETE, "", false);
    }

    [Fact]
    public void Content_for_developers_stays_out_of_the_product()
    {
        // Kept because Configure changes the configuration for the whole process, and other tests
        // read it too.
        var before = Config.Production;
        try
        {
            foreach (var production in new[] { true, false })
            {
                Configure(production);
                Check(ConditionType.NOT_PRODUCTION, "", !production);
            }
        }
        finally
        {
            // Configure puts its own function into Complete, so Complete can be set back to
            // passing text through only after this call.
            Configure(before);
            LocalConfigBootstrap.Complete = static text => text;
        }
    }

    [Fact]
    public void All_reasons_are_named_in_order_and_a_condition_that_makes_no_sense_is_an_error()
    {
        var conditions = Get<ConditionService>();
        var (level, platform) = (Condition(ConditionType.LEVEL_DIFFICULTY, "difficulty=hard"), Condition(ConditionType.PLATFORM, "deniedPlatforms=windows"));
        // The platform condition is given twice and named twice: reasons follow the order of the
        // conditions, and duplicates are kept.
        Assert.Equal([ConditionType.LEVEL_DIFFICULTY, ConditionType.PLATFORM, ConditionType.PLATFORM], conditions.GetDenyConditionTypes([level, platform, platform], null));
        Assert.ThrowsAny<Exception>(() => conditions.CheckConditions([Condition(ConditionType.NONE, "")], null));
        // Numbered decors must run from 0 without a gap. With 0 and 2 given, the error names
        // excludedDecor1 instead of the list ending at the gap.
        foreach (var (type, parameters, missing) in new[] { (ConditionType.TUTORIAL, "", "enabled"), (ConditionType.EXCLUDED_DECOR, "excludedDecor0=roses;excludedDecor2=frost", "excludedDecor1") })
            Assert.Equal($"Value with name ={missing} not exist.",
                Assert.Throws<ArgumentException>(() => conditions.CheckConditions([Condition(type, parameters)], null)).Message);
    }

    public override void Dispose()
    {
        // The handler is static, so without this the next test would still get this test's
        // answers.
        Web.Handler = null;
        base.Dispose();
    }

    private static void Configure(bool production)
    {
        // The text that comes in is ignored, so the configuration consists of these two attributes
        // whatever was there before.
        LocalConfigBootstrap.Complete = _ => $"""<config configUrl="http://localhost" production="{production}"/>""";
        // Callers check right after this returns, so they rely on the configuration being in place
        // by then. A failed loading fails the test at once.
        new LocalConfigBootstrap().StartLoading(() => { }, () => Assert.Fail("No configuration"));
    }

    /// <summary>A player with a frosty wall and a ghost, who has won the first level and all gifts of the season.</summary>
    private void SignIn()
    {
        Web.Handler = _server;
        Get<ApiClient>().Init("http://localhost", null!);
        Get<ApiClient>().SetToken(new Token("token", 1000));
        var season = Get<ChristmasChallengeDescriptor>();
        (season.Active, season.StartDate, season.EndDate) = (true, 1000, 9000);
        Load("5000", Get<ServerTimeService>().Initialize);
        Load("""{"decors":["frost"]}""", Get<RoomService>().Initialize);
        Load("""{"items":[{"itemId":"ghost","count":1}]}""", Get<InventoryService>().Initialize);
        Load("""{"skin":"ghost"}""", Get<SkinService>().Initialize);
        Load($$"""{"completedLevels":[{{(int)LevelDifficulty.EASY}}]}""", Get<CompletedLevelService>().Initialize);
        // The number comes from the descriptor, so the challenge stays complete if the season gets
        // more levels.
        Load($$"""{"level":{{season.GetLastLevel()}}}""", Get<ChristmasChallengeService>().Initialize);
        Get<FeatureManager>().Add(new FeatureFlag("new", true, null, null));
        Get<FeatureManager>().Add(new FeatureFlag("later", false, null, null));
    }

    /// <summary>
    /// The answer must be set before initialize is called, because that call sends the request. An
    /// error in the promise fails the test here, not later in a check that would only show a wrong
    /// answer.
    /// </summary>
    private void Load(string answer, Func<IPromise> initialize)
    {
        _server.Answer = answer;
        Assert.Null(Wait(initialize().Then(() => true)).Error);
    }

    /// <summary>
    /// Type and parameters stand on both sides of the comparison, so that a failure shows which
    /// condition it was and not just True against False.
    /// </summary>
    private static void Check(ConditionType type, string parameters, bool allowed, string? thing = null) =>
        Assert.Equal((type, parameters, allowed), (type, parameters, Get<ConditionService>().CheckConditions([Condition(type, parameters)], thing).IsAllowed));

    /// <summary>
    /// "a=1;b=2" becomes two parameters, and an empty text becomes none, because empty pieces are
    /// removed. A piece without "=" throws, as it has no second half, and whatever follows a second
    /// "=" is dropped.
    /// </summary>
    private static ConditionDescriptor Condition(ConditionType type, string parameters) => new()
    {
        Type = type,
        ConditionParameters = [.. parameters.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(text => text.Split('='))
            .Select(pair => new ConditionParameter { ParameterName = pair[0], ParameterValue = pair[1] })],
    };
}
