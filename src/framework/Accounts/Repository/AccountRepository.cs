namespace Kessor.Auth.Repository;

/// <summary>The kinds of account that are linked to the user, as the server last reported them.</summary>
public sealed class AccountRepository() : LocalPrefsSingleRepository<List<AccountType>>(REPOSITORY_KEY)
{
    public const string REPOSITORY_KEY = "accountTypes";

    public void AddAccount(AccountType type)
    {
        var types = Require();
        if (types.Contains(type)) return;
        types.Add(type);
        Set(types);
    }

    public void RemoveAccount(AccountType type)
    {
        var types = Require();
        if (types.Remove(type)) Set(types);
    }
}
