/*
 * Fills one marked member; TypeMeta reuses the injector for each object of a class.
 */
namespace IoC.Injector;

public interface IMemberInjector
{
    void Inject(object obj, IServiceLocator locator);
}
