/*
 * Registers the ApiClient as a singleton for the whole container.
 */
using IoC.Api;
using WebApi;

namespace Noxel.Core.IoC;

public sealed class ApiModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<ApiClient>();
}
