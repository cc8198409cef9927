namespace Kessor.Auth.Model;

/// <summary>The kinds of account that a configuration switches on.</summary>
public static class ActiveAccounts
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger(nameof(ActiveAccounts));

    /// <summary>Reads the "activeAccounts" of the section. A kind that this version doesn't know is left out.</summary>
    public static List<AccountType> Read(Configuration section)
    {
        var active = new List<AccountType>();
        foreach (var account in section.GetConfiguration("activeAccounts")?.GetList("account").OfType<Configuration>() ?? [])
        {
            if (account.GetString("name") is not { } name || !account.GetBoolean("active")) continue;
            if (Enum.TryParse<AccountType>(name, ignoreCase: true, out var type) && Enum.IsDefined(type)) active.Add(type);
            else _logger.Warn($"unknown account type '{name}'");
        }
        return active;
    }
}
