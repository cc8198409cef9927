using System.Numerics;
using DereDud.Serialization;
using IoC.Attribute;
using Noxel.Auth;
using Vantor.Qor.Client.Io;
using WebApi;
using WebApi.Filter;

namespace Noxel.Filter;

/// <summary>Makes the game server's client ready.</summary>
public sealed class ApiInitFilter : IAppFilter
{
    [Inject] private ApiClient _apiClient = null!;
    [Inject] private NoxelTokenResolver _tokenResolver = null!;

    public void Run(AppFilterChain chain)
    {
        ConfigureSerializationContext();
        _apiClient.Init(Config.ApiUrl, _tokenResolver);
        if (Config.ApiProtection)
        {
            _apiClient.AddBeforeRequestFilter(new UniqRequestFilter());
            _apiClient.AddBeforeRequestFilter(new SignApiFilter(Config.SignKey));
        }
        chain.Next();
    }

    public static void ConfigureSerializationContext()
    {
        SerializationContext.ScanAliases();
        if (!SerializationContext.HasAlias("u.v3")) SerializationContext.AddExternal<Vector3>("u.v3", new Vector3Serializer());
        if (!SerializationContext.HasAlias("u.qt")) SerializationContext.AddExternal<Quaternion>("u.qt", new QuaternionSerializer());
    }
}
