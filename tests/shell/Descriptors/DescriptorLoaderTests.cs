/*
 * Runs the descriptor loader against a fake web handler whose answer the test composes itself. The
 * constructor prepares the container, the configuration with its key, the API client and the
 * expected descriptor types, in that order. Load then stores an answer in the handler, waits for
 * the loader and returns its error, or null on success. The tests read the results from the
 * registry and two collections, and Dispose resets the static state.
 */
using Framework.Tests;
using Newtonsoft.Json;

namespace Noxel.Tests.Shell;

public class DescriptorLoaderTests : HostFixture
{
    private const string Key = "0123456789abcdef";

    private readonly Outage _server = new() { At = "/descriptor/load" };
    private readonly DescriptorCollection<TipsDescriptor> _tips;
    private readonly DescriptorCollection<StunDescriptor> _stuns;

    public DescriptorLoaderTests()
    {
        IoCFilter.Configure(Container);
        // The replacement ignores its input and supplies a configuration with Key as apiSignKey,
        // the same key with which the test encrypts its answers.
        LocalConfigBootstrap.Complete = _ => $"<config configUrl=\"http://localhost\" apiSignKey=\"{Key}\"/>";
        new LocalConfigBootstrap().StartLoading(() => { }, () => Assert.Fail("No configuration"));
        Web.Handler = _server;
        Container.Resolve<ApiClient>().Init("http://localhost", null!);
        Container.Resolve<ApiClient>().SetToken(new Token("token", 1000));
        Container.Resolve<IDescriptorLoader>()
            .AddDescriptor(Descriptors.PLAYER, typeof(PlayerDescriptor))
            .AddCollection(Descriptors.TIPS, typeof(TipsDescriptor))
            .AddCollection(Descriptors.STUN, typeof(StunDescriptor));
        _tips = Container.Resolve<DescriptorCollection<TipsDescriptor>>();
        _stuns = Container.Resolve<DescriptorCollection<StunDescriptor>>();
    }

    protected override string ContentFolder => "content";

    [Fact]
    public void An_encrypted_answer_fills_the_registry_and_a_later_answer_replaces_the_data()
    {
        string Hide(string text) => new CryptService().Encrypt(Key, text);
        Assert.Null(Load(true, [(Descriptors.PLAYER, Hide("<player speed=\"2\"/>"))], [(Descriptors.TIPS, Hide("<a><tip id=\"one\"/></a>"))]));
        Assert.Equal(2, DescriptorRegistry.Instance.RequireSingleDescriptor<PlayerDescriptor>().Speed);
        Assert.True(_tips.Contains("one"));

        // This answer is plain and has no tips: the player's speed goes from 2 to 3, while the tip
        // loaded before stays beside the new stun.
        Assert.Null(Load(false, [(Descriptors.PLAYER, "<player speed=\"3\"/>")], [(Descriptors.STUN, "<a><stun id=\"bullet\"/></a>")]));
        Assert.Equal(3, DescriptorRegistry.Instance.RequireSingleDescriptor<PlayerDescriptor>().Speed);
        Assert.Equal((1, 1), (_tips.Size, _stuns.Size));
    }

    /// <summary>
    /// The first case has a stun without an id, the second a collection that the constructor did
    /// not register, the third a plain text declared as encrypted.
    /// </summary>
    [Theory]
    [InlineData(false, Descriptors.STUN, "<a><stun id=\"b\"/><stun/></a>", "descriptors collection fault type=stun")]
    [InlineData(false, Descriptors.QUESTS, "<a/>", "descriptors collection fault type=quests")]
    [InlineData(true, Descriptors.STUN, "plain", "decrypt string fault key=stun")]
    public void An_unreadable_answer_fails_and_leaves_the_earlier_data(bool encrypted, string name, string text, string message)
    {
        Load(false, [], [(Descriptors.STUN, "<a><stun id=\"a\"/></a>")]);
        Assert.Equal(message, Assert.IsType<DescriptorException>(Load(encrypted, [], [(name, text)])).Message);
        // Even the well-formed stun "b" from the failed answer must not get in.
        Assert.Equal(["a"], _stuns.Select(stun => stun.StunId));
    }

    public override void Dispose()
    {
        // Complete is static, so the test's configuration would otherwise reach later tests.
        LocalConfigBootstrap.Complete = static text => text;
        Web.Handler = null;
        DescriptorRegistry.Instance.Clear();
        base.Dispose();
    }

    private Exception? Load(bool encrypted, (string, string)[] singles, (string, string)[] collections)
    {
        _server.Answer = JsonConvert.SerializeObject(new
        {
            encrypted,
            descriptorsData = singles.ToDictionary(),
            collectionsData = collections.ToDictionary(),
        });
        return Wait(Container.Resolve<IDescriptorLoader>().Load().Then(() => true)).Error;
    }
}
