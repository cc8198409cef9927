/*
 * Registers MoneyService as a singleton, so its users share one dispatcher.
 */
namespace Noxel.Money;

public sealed class MoneyModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<MoneyService>();
}
