namespace Ad.Service;

/// <summary>Reports views of rewarded adverts to the game server, and asks it whether a view counts.</summary>
public interface IAdEndpoint
{
    IPromise<bool> Check(string viewId);
    void Create(string userId, string adId, string viewId);
    void Fail(string viewId);
}
