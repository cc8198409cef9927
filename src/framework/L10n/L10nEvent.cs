namespace ZelkCommons.L10n.Event;

/// <summary>The texts on screen must be translated anew.</summary>
public sealed class L10nEvent(Lang lang) : GameEvent(LANG_CHANGED)
{
    public const string LANG_CHANGED = "LangChangedEvent";

    public Lang Lang { get; } = lang;
}
