namespace WebApi;

/// <summary>Gets a new token from the server, without needing one itself.</summary>
public interface IApiTokenResolver
{
    IPromise<Token> Resolve();
}
