namespace Ad.Service;

/// <summary>Tells the game server of rewarded views, and asks it whether one counts.</summary>
public interface IAdEndpoint
{
    IPromise<bool> Check(string viewId);
    void Create(string userId, string adId, string viewId);
    void Fail(string viewId);
}
