namespace ZelkCommons.L10n.Model;

/// <summary>The number is the index of the form to use.</summary>
public enum TranslationGender
{
    NONE = -1,
    MALE = 0,
    FEMALE = 1,
}

public static class TranslationGenderExtensions
{
    public static TranslationGender ValueOf(string name) => Enum.Parse<TranslationGender>(name, ignoreCase: true);

    public static string GetName(this TranslationGender gender) => Enum.GetName(gender)?.ToLowerInvariant() ?? "";
}
