namespace IoC.Api;

/// <summary>The registrations of one feature.</summary>
public interface IIoCModule
{
    void Configure(IIoCContainer container);
}
