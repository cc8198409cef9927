/*
 * Measures how long a container takes to build 300 registered services in a newly entered screen
 * scope. Start makes the service types by reflection and registers them once, BuildScreen enters
 * the scope and resolves each service, and LeaveScreen leaves the scope outside the measured time.
 * Entering and leaving must alternate, which the single invocation per iteration ensures.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks.Framework;

/// <summary>Enters a screen of 300 services, half of them scene components, with four injected members each, and builds them all.</summary>
[SimpleJob(launchCount: 1, warmupCount: 5, iterationCount: 30, invocationCount: 1)]
public class ContainerBenchmark
{
    private readonly List<Type> _services = [];
    private EngineHost _host = null!;
    private IoCContainer _container = null!;
    private string _folder = "";

    [GlobalSetup]
    public void Start()
    {
        _folder = Directory.CreateTempSubdirectory("benchmark").FullName;
        _host = new EngineHost(new HostOptions { DataFolder = _folder, ContentFolder = _folder });
        _container = new SceneObject("_app_").Add<IoCContainer>();
        // Each type wraps the one before it: object, Next of object, Next of that, and so on,
        // until there are 20 different type arguments.
        List<Type> numbers = [typeof(object)];
        while (numbers.Count < 20) numbers.Add(typeof(Next<>).MakeGenericType(numbers[^1]));
        foreach (var a in numbers)
        {
            Register(typeof(Part<>).MakeGenericType(a));
            // Fifteen partners for each of 20 types give 300 services. The count before the
            // addition picks the kind, so even positions become Service and odd ones
            // ComponentService, 150 of each. A partner's Part may be registered only in a later
            // round, so nothing can be resolved before the outer loop ends.
            foreach (var b in numbers.Take(15))
                _services.Add(Register((_services.Count % 2 == 0 ? typeof(Service<,>) : typeof(ComponentService<,>)).MakeGenericType(a, b)));
        }
    }

    [Benchmark]
    public void BuildScreen()
    {
        _container.EnterScope(ScopeType.SCREEN);
        foreach (var service in _services) _container.Resolve(service);
    }

    [IterationCleanup]
    public void LeaveScreen()
    {
        _container.LeaveScope(ScopeType.SCREEN);
        _host.Frame();
    }

    [GlobalCleanup]
    public void End()
    {
        _host.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private Type Register(Type type)
    {
        _container.RegisterSingleton(type, null as Type, null, ScopeType.SCREEN);
        return type;
    }

    /// <summary>Nested in itself, this makes as many types as the benchmark needs, so that 300 services need no 300 declarations.</summary>
    public class Next<T>;

    public class Part<T>;

    public class Service<TA, TB>
    {
        [Inject] private Part<TA> _first = null!;
        [Inject] private Part<TB> _second = null!;
        /// <summary>
        /// Has the same type in each service, so all 300 lead to one registration, while the two
        /// members above vary with the type arguments.
        /// </summary>
        [Inject] private Part<object> _shared = null!;
        [Inject] private IServiceLocator _locator = null!;

        public object[] Members => [_first, _second, _shared, _locator];
    }

    public class ComponentService<TA, TB> : SceneComponent
    {
        [Inject] private Part<TA> _first = null!;
        [Inject] private Part<TB> _second = null!;
        [Inject] private Part<object> _shared = null!;
        [Inject] private IServiceLocator _locator = null!;

        public object[] Members => [_first, _second, _shared, _locator];
    }
}
