namespace Noxel.Core.BadWord.Service;

/// <summary>Hands the packaged word lists to the filter of names.</summary>
public sealed class BadWordLoader
{
    private const string PREFIX = "@embeded";

    private static readonly string[] LeftToRight =
        ["BadWord/ltr/en_ltr", "BadWord/ltr/ru_ltr", "BadWord/special/emoji", "BadWord/special/global", "BadWord/special/names"];

    private static readonly string[] RightToLeft = ["BadWord/rtl/ar_rtl", "BadWord/rtl/fa_rtl"];

    [Inject] private ResourceService _resourceService = null!;
    [Inject] private BadWordService _badWordService = null!;

    public IPromise Load() => Promise.All(
    [
        .. LeftToRight.Select(list => Load(list, _badWordService.AddLTRSource)),
        .. RightToLeft.Select(list => Load(list, _badWordService.AddRTLSource)),
        Load("BadWord/domains", _badWordService.AddDomainSource),
    ]);

    private IPromise Load(string list, Action<string, TextAsset> add) =>
        _resourceService.LoadResource<TextAsset>(list + PREFIX).Then(words => add(Path.GetFileName(list), words));
}
