/*
 * Loads all packaged lists side by side and adds each to the service as it arrives, so their order
 * in the filter isn't fixed. The service must be configured before, because configuring it
 * replaces the filter that holds the lists.
 */
namespace Noxel.Core.BadWord.Service;

/// <summary>Hands the packaged word lists to the filter of names.</summary>
public sealed class BadWordLoader
{
    /// <summary>
    /// Appended to the path despite its name: "BadWord/domains" is loaded as
    /// "BadWord/domains@embeded".
    /// </summary>
    private const string Prefix = "@embeded";

    private static readonly string[] _leftToRight =
        ["BadWord/ltr/en_ltr", "BadWord/ltr/ru_ltr", "BadWord/special/emoji", "BadWord/special/global", "BadWord/special/names"];

    private static readonly string[] _rightToLeft = ["BadWord/rtl/ar_rtl", "BadWord/rtl/fa_rtl"];

    [Inject] private ResourceService _resourceService = null!;
    [Inject] private BadWordService _badWordService = null!;

    public IPromise Load() => Promise.All(
    [
        .. _leftToRight.Select(list => Load(list, _badWordService.AddLTRSource)),
        .. _rightToLeft.Select(list => Load(list, _badWordService.AddRTLSource)),
        Load("BadWord/domains", _badWordService.AddDomainSource),
    ]);

    /// <summary>
    /// The list goes by the last part of its path, so "BadWord/ltr/en_ltr" is added as "en_ltr".
    /// </summary>
    private IPromise Load(string list, Action<string, TextAsset> add) =>
        _resourceService.LoadResource<TextAsset>(list + Prefix).Then(words => add(Path.GetFileName(list), words));
}
