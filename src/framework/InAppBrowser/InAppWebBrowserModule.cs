/*
 * Registers the browser service, whose factory needs AppContext.Container to be set when it runs.
 */
namespace InAppWebBrowserClient.IoC;

public sealed class InAppWebBrowserModule : IIoCModule
{
    public void Configure(IIoCContainer container) =>
        container.RegisterSingleton<IInAppWebBrowserService>(() => AppContext.Container!.Object.Add<FakeInAppWebBrowserService>());
}
