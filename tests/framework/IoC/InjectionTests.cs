/*
 * Checks how marked members get their values: constructor arguments, fields and properties from
 * the container, providers that look up late, and neighbouring components from the object tree.
 * The nested classes carry the attributes, and each test registers only the services it wants
 * found. A missing registration is therefore often the point of a test and not an oversight.
 * Seeker draws on both sources, since its Inject members come from the container and its
 * InjectComponent members from scene objects.
 */
namespace Framework.Tests.Container;

public class InjectionTests : HostFixture
{
    [Fact]
    public void Constructor_arguments_fields_and_properties_are_filled_also_private_ones_of_a_base()
    {
        Container.RegisterSingleton<Service>();
        // The key makes this a second singleton of the same class, so the test can tell whether
        // the "blue" field got its own instance.
        Container.RegisterSingleton<Service>("blue");
        Container.RegisterSingleton<Derived>();

        var built = Container.Resolve<Derived>();
        var service = Container.Resolve<Service>();
        Assert.Same(service, built.FromConstructor);
        Assert.Same(service, built.OfBase);
        Assert.Same(service, built.Property);
        Assert.Same(Container.Resolve<Service>("blue"), built.Blue);
        Assert.NotSame(service, built.Blue);
    }

    /// <summary>
    /// The class is passed directly and needs no registration. Service is not registered either, so
    /// the message shows that the marked constructors are counted before any argument is resolved.
    /// </summary>
    [Fact]
    public void Two_marked_constructors_are_refused() => Assert.Equal(
        $"type={typeof(TwoConstructors).FullName} has multiple Inject constructors",
        Assert.Throws<IoCException>(() => Container.InjectWithConstructor(typeof(TwoConstructors))).Message);

    /// <summary>
    /// Holder lives in APP and outlasts every screen, so it keeps a provider instead of the
    /// service. Each Get or Require asks the container anew: without SCREEN the first gives null
    /// and the second throws, and a re-entered SCREEN yields a new instance.
    /// </summary>
    [Fact]
    public void A_provider_follows_the_current_screen()
    {
        Container.RegisterSingleton<Holder>();
        Container.RegisterSingleton<Service>(null, ScopeType.SCREEN);
        var holder = Container.Resolve<Holder>();
        Assert.Null(holder.Provider.Get());
        Assert.Equal("instance is null for type " + typeof(Service).FullName,
            Assert.Throws<NullReferenceException>(() => holder.Provider.Require()).Message);

        Container.EnterScope(ScopeType.SCREEN);
        var first = holder.Provider.Get();
        Container.LeaveScope(ScopeType.SCREEN);
        Container.EnterScope(ScopeType.SCREEN);
        Assert.NotNull(first);
        Assert.NotSame(first, holder.Provider.Require());
    }

    /// <summary>
    /// Get gives null only when the requested type itself is unknown. Here Derived is registered
    /// and its Service is not, so the exception about Service comes through and is not turned into
    /// null.
    /// </summary>
    [Fact]
    public void A_provider_passes_on_what_fails_while_the_service_is_built()
    {
        Container.RegisterSingleton<Holder>();
        Container.RegisterSingleton<Derived>();
        Assert.Equal(typeof(Service), Assert.Throws<TypeNotFoundException>(() => Container.Resolve<Holder>().Broken.Get()).Type);
    }

    [Fact]
    public void Components_are_found_on_the_object_below_and_above()
    {
        var (parent, child) = (new SceneObject("parent"), new SceneObject("child"));
        child.Transform.SetParent(parent.Transform, false);
        var above = parent.Add<Neighbour>();
        Container.RegisterSingleton<Service>();

        var seeker = child.Add<Seeker>();
        // The parent has a Neighbour, but the field without a lookup context searches the seeker's
        // own object only and must fail.
        Assert.Equal($"Component not injected, type={typeof(Neighbour).FullName} for child: {typeof(Seeker).FullName}",
            Assert.Throws<IoCException>(seeker.InjectAll).Message);

        var own = child.Add<Neighbour>();
        seeker.InjectAll();
        Assert.Same(own, seeker.Sibling);
        // The search through the parents starts at the object itself, so the child's own Neighbour
        // wins over the one on the parent.
        Assert.Same(own, seeker.Above);
        Assert.Null(seeker.Optional);
        Assert.NotNull(seeker.Service);
        EngineObject.DestroyNow(own);
        // With its own Neighbour gone the seeker fails again, although the parent's is still
        // alive: the sibling field never falls back to it.
        Assert.Throws<IoCException>(seeker.InjectComponents);
        Assert.True(above.Alive);
    }

    /// <summary>
    /// There is no Neighbour here, and InjectAll would throw for that. AppContext.Inject therefore
    /// fills just the members that come from the container, on both components, and returns the
    /// object it was given.
    /// </summary>
    [Fact]
    public void Injecting_a_scene_object_fills_each_of_its_components()
    {
        Container.RegisterSingleton<Service>();
        var o = new SceneObject("world thing");
        var (first, second) = (o.Add<Seeker>(), o.Add<Seeker>());
        Assert.Same(o, AppContext.Inject(o));
        Assert.NotNull(first.Service);
        Assert.Same(first.Service, second.Service);
    }

    public class Service;

    public class Base
    {
        [Inject] private Service _ofBase = null!;
        public Service OfBase => _ofBase;

        [Inject] public Service Property { get; private set; } = null!;
    }

    /// <summary>
    /// The "method:" target puts the attribute on the primary constructor; without it the attribute
    /// would apply to the class.
    /// </summary>
    [method: Inject]
    public class Derived(Service fromConstructor) : Base
    {
        [Inject("blue")] private Service _blue = null!;
        public Service Blue => _blue;
        public Service FromConstructor { get; } = fromConstructor;
    }

    public class TwoConstructors
    {
        [Inject]
        public TwoConstructors()
        {
        }

        [Inject]
        public TwoConstructors(Service service) => _ = service;
    }

    /// <summary>
    /// Providers resolve nothing while Holder is built, so it can be made even when Service or
    /// Derived is not registered.
    /// </summary>
    public class Holder
    {
        [Inject] private IoCProvider<Service> _provider = null!;
        [Inject] private IoCProvider<Derived> _broken = null!;
        public IoCProvider<Service> Provider => _provider;
        public IoCProvider<Derived> Broken => _broken;
    }

    public class Neighbour : SceneComponent;
    public class Stranger : SceneComponent;

    /// <summary>
    /// The three lookups differ on purpose: own object, own object and upwards, and children with a
    /// missing component tolerated. No test adds a Stranger, so the last stays null.
    /// </summary>
    public class Seeker : SceneComponent
    {
        [Inject] private Service _service = null!;
        [InjectComponent] private Neighbour _sibling = null!;
        [InjectComponent(LookupContext.PARENTS)] private Neighbour _above = null!;
        [InjectComponent(LookupContext.CHILDREN, true)] private Stranger? _optional;
        public Service Service => _service;
        public Neighbour Sibling => _sibling;
        public Neighbour Above => _above;
        public Stranger? Optional => _optional;
    }
}
