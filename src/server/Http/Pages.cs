namespace GameServer;

internal sealed record Page(string ContentType, string Text);

/// <summary>What a plain GET shows: the configuration for the game and the pages that its links open.</summary>
internal sealed class Pages(Func<string, string> configuration)
{
    private readonly Dictionary<string, Page> _pages = new()
    {
        ["page/support"] = Html("Support", """
            Something is broken, or you are stuck? The file server.log in the game's data folder tells what happened last.
            Send it along with your question.
            """),
        ["page/agreement"] = Html("Terms of use", """
            Play as long as you like. Everything you earn or unlock belongs to this copy of the game and has no value in money.
            """),
        ["page/privacy"] = Html("Privacy", """
            The game keeps your progress on this computer only. Nothing is sent over the internet.
            Delete the game's data folder to remove every trace.
            """),
        ["page/store"] = Html("The store", """
            The latest version waits where you got this game. If you like being afraid here, tell others there.
            """),
    };

    /// <param name="path">Without the "/" at its start.</param>
    /// <param name="address">Where this server was reached.</param>
    public Page? Find(string path, string address) => path == "config"
        ? new Page("application/xml; charset=utf-8", configuration(address))
        : _pages.GetValueOrDefault(path);

    private static Page Html(string title, string text) => new("text/html; charset=utf-8", $$"""
        <!doctype html>
        <html lang="en">
        <meta charset="utf-8">
        <title>{{title}}</title>
        <style>body { max-width: 40em; margin: 4em auto; padding: 0 1em; font: 18px/1.6 sans-serif; color: #ddd; background: #1a1614 }</style>
        <h1>{{title}}</h1>
        <p>{{text}}</p>
        </html>
        """);
}
