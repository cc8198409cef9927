namespace GameServer.Tests;

public class PagesTests
{
    [Theory]
    [InlineData(null, "Send the files in this folder along")]
    [InlineData("de-DE, en;q=0.8", "Send the files in this folder along")]
    [InlineData("ru-RU, en;q=0.8", "Приложите файлы из этой папки")]
    public async Task TheHelpPageTellsWhereTheLogIs(string? languages, string text)
    {
        string logs = "";
        await using var server = await TestServer.Start(options => options with { LogFolder = logs = Path.Combine(options.DataFolder, "<logs>") });
        using var browser = new HttpClient();
        if (languages != null)
            browser.DefaultRequestHeaders.Add("Accept-Language", languages);
        var page = await browser.GetStringAsync(server.Running.Address + "/page/support");
        Assert.Contains(text, page);
        Assert.Contains("/&lt;logs&gt;</code>", page);
        Assert.Equal(["server.log"], Directory.GetFiles(logs).Select(Path.GetFileName));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task TheGameSendsItsLogOnlyWhenItIsAskedTo(bool udp)
    {
        await using var server = await TestServer.Start(options => options with { Udp = udp });
        using var game = server.Client();
        var config = await game.Get("/config");
        Assert.Equal((udp, udp), (config.Contains("LogCollector"), config.Contains("ovrinActive=\"true\"")));
    }
}
