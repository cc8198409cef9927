namespace ZelkCommons.L10n.Model;

/// <summary>What a label does with its text.</summary>
public enum StringFormatType
{
    LOCALIZE = 0,
    CAPITALIZE = 1,
    LOWERCASE = 2,
    UPPERCASE = 3,
}
