/*
 * Names the game data and pairs each name with its record class. DescriptorFilter passes both
 * tables to the loader, Singles first, and DescriptorModule registers the same classes for
 * injection. An entry of Singles is injected as one record, an entry of Collections as a
 * DescriptorCollection of its class. New data need a row in one of the tables to be both loaded
 * and injectable.
 */
namespace Noxel.Descriptor;

/// <summary>The game data that the client asks for. A feature adds its own here.</summary>
public static class Descriptors
{
    /// <summary>
    /// The loader and the registry get these strings, not the constants' names, and the two can
    /// differ: BILLING_PRODUCT stands for billingProducts.
    /// </summary>
    public const string LEVEL_SETTINGS = "levelSettings";
    public const string CRAFT = "craft";
    public const string GAME_ADVICES = "gameAdvices";
    public const string SUGGEST = "suggest";
    public const string VIP = "vip";
    public const string RATING = "rating";
    public const string PLAYER = "player";
    public const string SHOP = "shop";
    public const string BONUS_LIFE = "bonusLife";
    public const string CHRISTMAS_CHALLENGE = "christmasChallenge";
    public const string ROOM = "room";

    /// <summary>
    /// From here on the names are keys of Collections, those above are keys of Singles.
    /// </summary>
    public const string SPAWN_SCENARIO = "spawnScenario";
    public const string TIPS = "tips";
    public const string TUTORIAL = "tutorial";
    public const string BILLING_PRODUCT = "billingProducts";
    public const string SOCIAL_LINK = "socialLink";
    public const string STATE_OBJECT = "stateObject";
    public const string BUTTONS_PACK = "buttonsPacks";
    public const string AD = "ad";
    public const string DAILY_GIFT = "dailyGift";
    public const string OBJECT_PREFAB = "objectPrefab";
    public const string SUGGEST_RULES = "suggestRules";
    public const string QUESTS = "quests";
    public const string BOOSTS = "boosts";
    public const string STUN = "stun";
    public const string SESSION_AD = "sessionAd";

    /// <summary>Record classes by name, in the order in which the client asks for them.</summary>
    public static readonly OrderedDictionary<string, Type> Singles = new()
    {
        [LEVEL_SETTINGS] = typeof(GameDescriptor),
        [CRAFT] = typeof(CraftDescriptor),
        [GAME_ADVICES] = typeof(GameAdviceDescriptor),
        [SUGGEST] = typeof(SuggestMessageDescriptor),
        [VIP] = typeof(VipDescriptor),
        [RATING] = typeof(RatingDescriptor),
        [PLAYER] = typeof(PlayerDescriptor),
        [SHOP] = typeof(ShopDescriptor),
        [BONUS_LIFE] = typeof(BonusLifeDescriptor),
        [CHRISTMAS_CHALLENGE] = typeof(ChristmasChallengeDescriptor),
        [ROOM] = typeof(RoomDescriptor),
    };

    /// <summary>
    /// QUESTS, for example, is injected as DescriptorCollection&lt;QuestDescriptor&gt;. The
    /// container is given that type without the name, so injection couldn't tell apart two rows
    /// with the same record class. A repeated name would silently replace the earlier row, because
    /// the initializer sets entries by index.
    /// </summary>
    public static readonly OrderedDictionary<string, Type> Collections = new()
    {
        [SPAWN_SCENARIO] = typeof(SpawnScenarioDescriptor),
        [TIPS] = typeof(TipsDescriptor),
        [TUTORIAL] = typeof(TutorialDescriptor),
        [BILLING_PRODUCT] = typeof(BillingProductDescriptor),
        [SOCIAL_LINK] = typeof(LinkDescriptor),
        [STATE_OBJECT] = typeof(StateObjectDescriptor),
        [BUTTONS_PACK] = typeof(ButtonsPackDescriptor),
        [AD] = typeof(AdDescriptor),
        [DAILY_GIFT] = typeof(DailyGiftDescriptor),
        [OBJECT_PREFAB] = typeof(ObjectPrefabDescriptor),
        [SUGGEST_RULES] = typeof(SuggestRulesDescriptor),
        [QUESTS] = typeof(QuestDescriptor),
        [BOOSTS] = typeof(BoostDescriptor),
        [STUN] = typeof(StunDescriptor),
        [SESSION_AD] = typeof(SessionAdDescriptor),
    };
}
