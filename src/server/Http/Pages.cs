/*
 * Finds the text for a GET path and returns it as a Page, which Front encodes as UTF-8 and sends.
 * The configuration is requested anew each time, since it depends on the address, while the other
 * pages are built once with the object, in English and Russian, and only chosen per request. An
 * unknown path gives null, which lets Front treat the request as a call.
 */
using System.Net;

namespace GameServer;

internal sealed record Page(string ContentType, string Text);

/// <summary>What a plain GET shows: the configuration for the game and the pages that its links open.</summary>
internal sealed class Pages(Func<string, string> configuration, string logFolder)
{
    /// <summary>
    /// Keys have no leading slash and match by exact case. The log folder is encoded because Html
    /// inserts its text as it is. The closing and opening paragraph tags in the help text split the
    /// one paragraph that Html wraps around it.
    /// </summary>
    private readonly Dictionary<string, (Page English, Page Russian)> _pages = new()
    {
        ["page/support"] = (
            Html("en", "Help", $"""
                Is something broken, or are you stuck? Ask for help where you got this game, and say what you did last.
                The game writes down what happens. Send the files in this folder along; they hold no passwords:
                </p><p><code>{WebUtility.HtmlEncode(logFolder)}</code>
                """),
            Html("ru", "Помощь", $"""
                Что-то сломалось, или вы застряли? Спросите там, где взяли игру, и расскажите, что делали перед этим.
                Игра записывает, что в ней происходит. Приложите файлы из этой папки (паролей в них нет):
                </p><p><code>{WebUtility.HtmlEncode(logFolder)}</code>
                """)),
        ["page/agreement"] = (
            Html("en", "Terms of use", """
                Play as long as you like. Everything you earn or unlock belongs to this copy of the game and has no value in money.
                """),
            Html("ru", "Условия использования", """
                Играйте сколько хотите. Всё, что вы заработаете или откроете, принадлежит этой копии игры и не стоит денег.
                """)),
        ["page/privacy"] = (
            Html("en", "Privacy", """
                The game keeps your progress on this computer only. Nothing is sent over the internet.
                Delete the game's data folder to remove every trace.
                """),
            Html("ru", "Конфиденциальность", """
                Игра хранит ваши успехи только на этом компьютере. В интернет не отправляется ничего.
                Удалите папку с данными игры, и от неё не останется следа.
                """)),
        ["page/store"] = (
            Html("en", "The store", """
                The latest version waits where you got this game. If you like being afraid here, tell others there.
                """),
            Html("ru", "Магазин", """
                Новая версия ждёт там, где вы взяли игру. Если вам нравится здесь бояться, расскажите об этом там.
                """)),
    };

    /// <param name="path">Without the "/" at its start.</param>
    /// <param name="address">Where this server was reached.</param>
    /// <param name="languages">The languages of the browser, the preferred one first.</param>
    public Page? Find(string path, string address, string languages)
    {
        if (path == "config") return new Page("application/xml; charset=utf-8", configuration(address));
        if (!_pages.TryGetValue(path, out var page)) return null;
        // Only the start of the header counts: ru-RU,ru;q=0.9 gives Russian, while en-US,ru;q=0.8
        // and an empty header give English.
        return languages.StartsWith("ru", StringComparison.OrdinalIgnoreCase) ? page.Russian : page.English;
    }

    /// <summary>
    /// Inserts title and text without encoding them, so callers must pass valid HTML. The two
    /// dollar signs make double braces the placeholders and leave the single braces of the style
    /// rule as plain text.
    /// </summary>
    private static Page Html(string language, string title, string text) => new("text/html; charset=utf-8", $$"""
        <!doctype html>
        <html lang="{{language}}">
        <meta charset="utf-8">
        <title>{{title}}</title>
        <style>body { max-width: 40em; margin: 4em auto; padding: 0 1em; font: 18px/1.6 sans-serif; color: #ddd; background: #1a1614 }</style>
        <h1>{{title}}</h1>
        <p>{{text}}</p>
        </html>
        """);
}
