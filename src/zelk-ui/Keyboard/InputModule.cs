namespace ZelkCommons.IoC;

public sealed class InputModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<KeyboardAdapter, TouchKeyboardAdapter>();
}
