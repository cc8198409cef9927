/*
 * Covers two ways links pass through the game: incoming deep links, handed to the listeners of
 * their scheme, and web pages, handed to the system's browser. Both tests register the module
 * first and resolve its service from the container, and _links collects what comes out.
 */
namespace Framework.Tests.DeepLinks;

public class LinkTests : HostFixture
{
    private readonly List<string> _links = [];

    [Fact]
    public void A_link_reaches_the_handlers_of_its_scheme_whole_and_is_not_logged()
    {
        Container.RegisterModule(new DeepLinkModule());
        var service = Container.Resolve<DeepLinkService>();
        service.AddListener("vk12", Receive);
        // The same method on the same object counts once and causes the warning; the lambda below
        // is a listener of its own. Links without a scheme, empty or null, reach nobody.
        service.AddListener("vk12", Receive);
        service.AddListener("vk12", link => _links.Add("second " + link));
        foreach (var link in new[] { "vk12://auth#token=hush:1", "other://x", "nothing", "", null }) service.OnKessorDeepLinkURLOpened(link);

        Assert.Equal(["vk12://auth#token=hush:1", "second vk12://auth#token=hush:1"], _links);
        Assert.Contains("Warn: Handler already registered for schemeName=vk12", LogLines.Texts);
        Assert.Contains("Trace: deeplink recieved: vk12", LogLines.Texts);
        Assert.DoesNotContain(LogLines.Texts, line => line.Contains("hush"));
    }

    [Fact]
    public void Pages_open_in_the_browser_of_the_system()
    {
        // App.LinkOpener is static, so the old value has to be put back even if an assertion
        // fails.
        var opener = App.LinkOpener;
        App.LinkOpener = link =>
        {
            _links.Add(link);
            return true;
        };
        try
        {
            Container.RegisterModule(new InAppWebBrowserModule());
            var browser = Container.Resolve<IInAppWebBrowserService>();
            browser.OpenUrl("https://example.org/page", null, null);
            Assert.Equal(["https://example.org/page"], _links);
            Assert.False(browser.IsBrowserOpened());
            var cleared = false;
            browser.ClearCache().Then(() => { cleared = true; });
            Assert.True(cleared);
            Assert.Same(Root, ((SceneComponent)browser).Object);
        }
        finally
        {
            App.LinkOpener = opener;
        }
    }

    private void Receive(string link) => _links.Add(link);
}
