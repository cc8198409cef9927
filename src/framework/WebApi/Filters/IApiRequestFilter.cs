namespace WebApi.Filter;

/// <summary>Runs before each attempt of each call; may add parameters and headers.</summary>
public interface IApiRequestFilter
{
    void Run(ApiRequest request);
}
