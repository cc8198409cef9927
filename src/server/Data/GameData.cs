/*
 * Reads all of the game's data files from one folder in the constructor and turns the parts that
 * the server reckons with, such as prices, awards, rating rules and store products, into typed
 * tables. Each descriptor is kept both as raw text, in Texts, and as a parsed tree, which Root
 * hands out. The tables are built from those trees, so the loop that fills them has to run first.
 * A missing file, a missing text attribute or a malformed number throws, so the object exists only
 * when everything could be read.
 */
using System.Globalization;
using System.Text.Json;
using System.Xml.Linq;

namespace GameServer;

/// <summary>
/// Members are matched by name, ignoring case, with the type attribute of a shopItem, so renaming
/// one breaks loading.
/// </summary>
internal enum ItemType
{
    Skin,
    Decor,
    Boost,
}

/// <summary>
/// SeasonCalls writes these values to season_gift and reads them back as numbers for the client, so
/// the order of the members is part of the stored data.
/// </summary>
internal enum AwardType
{
    Decor,
    Skin,
    Wallpaper,
    ChristmasTreeLevel,
    Money,
}

internal sealed record ShopItem(ItemType Type, int Price);

/// <summary>
/// What Value holds depends on Type: a number for Money and ChristmasTreeLevel, and for the other
/// types an id that SeasonCalls looks up in the shop.
/// </summary>
internal sealed record Award(AwardType Type, string Value, string Id)
{
    /// <summary>
    /// Parsed anew at each reading, and throws when Value is an item's id, so check Type first.
    /// </summary>
    public int Amount => int.Parse(Value, CultureInfo.InvariantCulture);
}

/// <summary>What an advert pays, and after how many seconds the same advert pays again.</summary>
internal sealed record PaidView(int Buttons, int Cooldown);

/// <summary>
/// Progress is the total needed for the level, not the step from the one before it.
/// </summary>
internal sealed record SeasonLevel(int Id, int Progress, IReadOnlyList<Award> Awards);

internal sealed record RatingRules(
    int DefaultBonus, int MeanTime, int DieBonus,
    IReadOnlyDictionary<int, int> Quests, IReadOnlyDictionary<int, float> Levels, IReadOnlyDictionary<int, int> Options);

/// <summary>
/// The files with the game's data. Clients get them as they are; the server reads prices and awards here, since it takes none from a client.
/// </summary>
internal sealed class GameData
{
    /// <summary>
    /// An id in billingProducts, not the store's own id; the constructor throws if no product bears
    /// it.
    /// </summary>
    private const string VipProduct = "vip";

    public static readonly string[] Singles =
        ["levelSettings", "craft", "gameAdvices", "suggest", "vip", "rating", "player", "shop", "bonusLife", "christmasChallenge", "room"];

    /// <summary>
    /// Loaded just like Singles. A name may stand only once in both lists together, since adding it
    /// to Texts a second time throws.
    /// </summary>
    public static readonly string[] Collections =
    [
        "spawnScenario", "tips", "tutorial", "billingProducts", "socialLink", "stateObject", "buttonsPacks", "ad",
        "dailyGift", "objectPrefab", "suggestRules", "quests", "boosts", "stun", "sessionAd",
    ];

    private readonly Dictionary<string, XElement> _roots = [];

    public GameData(string folder)
    {
        Config = File.ReadAllText(Path.Combine(folder, "config.xml"));
        // The JsonDocument must stay undisposed, because its RootElement goes on reading from it.
        Features = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "features.json"))).RootElement;
        StoreCatalog = XElement.Load(Path.Combine(folder, "storeCatalog.xml"));
        foreach (var name in Singles.Concat(Collections))
        {
            var text = File.ReadAllText(Path.Combine(folder, "Descriptor", name + ".xml"));
            Texts.Add(name, text);
            _roots.Add(name, XElement.Parse(text));
        }

        // Descendants finds items at any depth, so they may lie inside categories. An id that
        // comes twice throws.
        Shop = Root("shop").Descendants("shopItem").ToDictionary(i => Text(i, "id"), i => new ShopItem(Kind<ItemType>(i, "type"), Int(i, "price")));
        BonusLife = (Text(Root("bonusLife"), "id"), Int(Root("bonusLife"), "price"));
        DecorPlaces = Root("room").Elements("decor").ToDictionary(d => Text(d, "decorId"), d => Text(d, "container"));
        // The order of the file is kept and matters: SeasonCalls starts players at the first level
        // and takes the last one whose Progress they have reached, so levels must ascend.
        SeasonLevels = [.. Root("christmasChallenge").Elements("level").Select(l => new SeasonLevel(Int(l, "id"), Int(l, "progress"), Awards(l)))];
        // Only the first award of a day counts, and its value must be a number. The order here is
        // the order in which DailyGifts moves on.
        DailyGifts = [.. Root("dailyGift").Elements().Select(day => (Int(day, "id"), Awards(day)[0].Amount))];
        PaidViews = Root("ad").Elements().Where(ad => Text(ad, "adRewardType") == "money")
            .ToDictionary(ad => Text(ad, "id"), ad => new PaidView(Int(ad, "money"), Int(ad, "cooldown")));

        var rating = Root("rating");
        Rating = new RatingRules(
            Int(rating, "defaultBonus"), Int(rating, "meanTime"), Int(rating, "dieBonus"),
            rating.Elements("questBonus").ToDictionary(b => Int(b, "id"), b => Int(b, "value")),
            rating.Elements("levelFactor").ToDictionary(b => Int(b, "id"), b => float.Parse(Text(b, "value"), CultureInfo.InvariantCulture)),
            rating.Elements("optionsBonus").ToDictionary(b => Int(b, "id"), b => Int(b, "value")));

        // Packs name a product by its id in billingProducts, while the store knows it by
        // storeProductId; this table leads from one to the other.
        var products = Root("billingProducts").Elements().ToDictionary(p => Text(p, "id"), p => Text(p, "storeProductId"));
        // A pack with count 100 and bonus 20 gives 120 buttons; without a bonus attribute it gives
        // 100. A productId that billingProducts lacks throws.
        Packs = Root("buttonsPacks").Elements().ToDictionary(p => products[Text(p, "productId")], p => Int(p, "count") + Int(p, "bonus"));
        VipStoreProduct = products[VipProduct];
        VipSeconds = Int(Root("vip"), "duration");
    }

    public string Config { get; }
    public JsonElement Features { get; }

    /// <summary>The descriptor files by name.</summary>
    public Dictionary<string, string> Texts { get; } = [];

    public IReadOnlyDictionary<string, ShopItem> Shop { get; }
    public (string Id, int Price) BonusLife { get; }

    /// <summary>The object of the house that each decor changes.</summary>
    public IReadOnlyDictionary<string, string> DecorPlaces { get; }

    public IReadOnlyList<SeasonLevel> SeasonLevels { get; }
    public IReadOnlyList<(int Day, int Buttons)> DailyGifts { get; }

    /// <summary>The adverts that pay buttons, by their ids.</summary>
    public IReadOnlyDictionary<string, PaidView> PaidViews { get; }

    public RatingRules Rating { get; }

    /// <summary>Buttons in a pack, by the store's product id.</summary>
    public IReadOnlyDictionary<string, int> Packs { get; }

    /// <summary>The products of the imitated store, with their prices and texts.</summary>
    public XElement StoreCatalog { get; }

    public string VipStoreProduct { get; }
    public int VipSeconds { get; }

    /// <summary>
    /// Hands out the shared tree itself, so a change made by one caller would be seen by the
    /// others. A name outside Singles and Collections throws.
    /// </summary>
    public XElement Root(string descriptor) => _roots[descriptor];

    /// <summary>
    /// False for an item that the shop doesn't know, so an unknown id never passes as free.
    /// </summary>
    public bool IsFree(string itemId) => Shop.TryGetValue(itemId, out var item) && item.Price == 0;

    private static List<Award> Awards(XElement parent) =>
        [.. parent.Elements("award").Select(a => new Award(Kind<AwardType>(a, "type"), Text(a, "value"), Text(a, "awardId")))];

    private static string Text(XElement element, string name) =>
        element.Attribute(name)?.Value ?? throw new InvalidDataException($"<{element.Name}> {element.Attribute("id")?.Value} has no {name}");

    /// <summary>The game reads an absent number as 0 too.</summary>
    private static int Int(XElement element, string name) => int.Parse(element.Attribute(name)?.Value ?? "0", CultureInfo.InvariantCulture);

    /// <summary>
    /// Case is ignored because the data write "christmasTreeLevel" where the member is
    /// ChristmasTreeLevel. A word without a member throws.
    /// </summary>
    private static T Kind<T>(XElement element, string name) where T : struct, Enum => Enum.Parse<T>(Text(element, name), ignoreCase: true);
}
