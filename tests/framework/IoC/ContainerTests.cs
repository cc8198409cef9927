/*
 * Exercises the container's registration, scopes, overrides, failures and collections on the fresh
 * container that HostFixture builds for each test and sets as AppContext.Container. A test first
 * registers the small classes nested at the bottom, then enters or leaves scopes, and last
 * resolves and compares instances or exact messages. Scopes form a stack that starts at APP, so a
 * registration for SCREEN is of use only between EnterScope and LeaveScope. Services that are
 * scene components live on the fixture's Root, which is why some tests look there or run a frame.
 */
namespace Framework.Tests.Container;

public class ContainerTests : HostFixture
{
    [Fact]
    public void Single_services_live_as_long_as_their_scope()
    {
        Container.RegisterSingleton<Plain>();
        // Registering for a scope that has not been entered is allowed, but until then resolving
        // fails just as for an unknown type.
        Container.RegisterSingleton<ScreenPart>(null, ScopeType.SCREEN);
        Assert.Equal("Type not found=" + typeof(ScreenPart).FullName,
            Assert.Throws<TypeNotFoundException>(() => Container.Resolve<ScreenPart>()).Message);

        Container.EnterScope(ScopeType.SCREEN);
        var plain = Container.Resolve<Plain>();
        var first = Container.Resolve<ScreenPart>();
        Assert.Same(first, Container.Resolve<ScreenPart>());
        Container.LeaveScope(ScopeType.SCREEN);
        Host.Frame();
        // The variable still holds its reference, so this can be true only through the component's
        // own equality operator, which reports a destroyed component as null. The frame before it
        // gives the engine time to carry out the destruction.
        Assert.True(first == null);

        Container.EnterScope(ScopeType.SCREEN);
        // Compared by reference because the equality operator treats the destroyed first component
        // as null. The APP service below must survive the change of screen.
        Assert.False(ReferenceEquals(first, Container.Resolve<ScreenPart>()));
        Assert.Same(plain, Container.Resolve<Plain>());
    }

    [Fact]
    public void Plain_registrations_build_anew_each_time_and_refuse_scene_components()
    {
        Container.Register<IShape, Circle>("round");
        Assert.NotSame(Container.Resolve<IShape>("round"), Container.Resolve<IShape>("round"));
        Assert.StartsWith("SceneBehaviour is not allowed", Assert.Throws<IoCException>(() => Container.Register<ScreenPart>()).Message);
    }

    /// <summary>
    /// The lookup stops at the innermost scope with any registration of the type, and searches the
    /// key only there. SCREEN knows IShape just as "square", so asking without a key fails,
    /// although APP has a Circle for exactly that.
    /// </summary>
    [Fact]
    public void The_innermost_scope_that_knows_a_type_decides_all_its_keys()
    {
        Container.RegisterSingleton<IShape, Circle>();
        Container.RegisterSingleton<IShape, Square>("square", ScopeType.SCREEN);
        Assert.IsType<Circle>(Container.Resolve<IShape>(""));

        Container.EnterScope(ScopeType.SCREEN);
        Assert.IsType<Square>(Container.Resolve<IShape>("square"));
        Assert.Equal($"Key='' not contains for type='{typeof(IShape).FullName}'",
            Assert.Throws<KeyNotFoundException>(() => Container.Resolve<IShape>()).Message);
    }

    [Fact]
    public void Scopes_are_entered_and_left_in_order()
    {
        // Leaving APP while it is current raises nothing and removes nothing: the next message
        // still names APP as the current scope.
        Container.LeaveScope(ScopeType.APP);
        Assert.Equal("Invalid leave scope. Current=APP not matched=SCREEN",
            Assert.Throws<ArgumentException>(() => Container.LeaveScope(ScopeType.SCREEN)).Message);
        // A scope cannot be entered twice at a time, and INSTANCE is no scope that can be entered
        // at all.
        Container.EnterScope(ScopeType.SCREEN);
        Assert.Throws<InvalidOperationException>(() => Container.EnterScope(ScopeType.SCREEN));
        Assert.Equal("Not registered scope=INSTANCE",
            Assert.Throws<ArgumentException>(() => Container.EnterScope(ScopeType.INSTANCE)).Message);
    }

    [Fact]
    public void A_type_and_key_can_be_registered_once_and_overridden_before_its_first_use()
    {
        // A second registration of the same type and key throws, even with another class, so
        // replacing one takes an explicit override.
        Container.RegisterSingleton<IShape, Circle>();
        Assert.StartsWith("Register type failed. RegisterTypeInfo{CreatorType: TYPE, InterfaceType: ",
            Assert.Throws<IoCException>(() => Container.RegisterSingleton<IShape, Square>()).Message);
        Container.OverrideSingleton<IShape, Square>();
        Assert.IsType<Square>(Container.Resolve<IShape>());
        // This override comes after the first resolve. It is accepted without an exception, but
        // the Square already made stays in use.
        Container.OverrideSingleton<IShape, Circle>();
        Assert.IsType<Square>(Container.Resolve<IShape>());
    }

    /// <summary>
    /// Hen asks for Egg through a field and Egg for Hen through its constructor, so the circle
    /// crosses both ways of injection. The second round shows that a failed attempt leaves no
    /// half-built state: it must end in the same exception, naming Hen again.
    /// </summary>
    [Fact]
    public void A_circle_of_dependencies_fails_each_time_with_its_first_class()
    {
        Container.RegisterSingleton<Hen>();
        Container.RegisterSingleton<Egg>();
        for (var i = 0; i < 2; i++)
            Assert.Equal(typeof(Hen), Assert.Throws<IoCCircullarException>(() => Container.Resolve<Hen>()).ComponentType);
    }

    /// <summary>
    /// The component has to be created before its fields can be filled, so a failed injection must
    /// also take it off Root. Without that, the second resolve could return one with an empty
    /// Shape. Once IShape is registered, the same registration of NeedsShape works.
    /// </summary>
    [Fact]
    public void A_component_whose_injection_failed_is_never_handed_out()
    {
        Container.RegisterSingleton<NeedsShape>();
        Assert.Throws<TypeNotFoundException>(() => Container.Resolve<NeedsShape>());
        Assert.Throws<TypeNotFoundException>(() => Container.Resolve<NeedsShape>());
        Assert.Null(Root.Get<NeedsShape>());

        Container.RegisterSingleton<IShape, Circle>();
        Assert.IsType<Circle>(Container.Resolve<NeedsShape>().Shape);
    }

    /// <summary>
    /// A destroyed singleton does not block its registration: the container sees that the kept
    /// component is dead and creates another.
    /// </summary>
    [Fact]
    public void A_destroyed_component_is_made_again()
    {
        Container.RegisterSingleton<ScreenPart>();
        var first = Container.Resolve<ScreenPart>();
        EngineObject.DestroyNow(first);
        Assert.True(Container.Resolve<ScreenPart>().Alive);
    }

    /// <summary>
    /// A service belongs to the collection if its registered type fits the role: Ball comes in
    /// through IRound, Square through its own class, and Plain stays out. SCREEN comes before APP,
    /// and within APP the later registered Ball stands before Circle.
    /// </summary>
    [Fact]
    public void Collections_hold_each_service_of_a_role_once_inner_scope_first()
    {
        Container.RegisterSingleton<IShape, Circle>();
        Container.RegisterSingleton<IRound, Ball>();
        Container.RegisterSingleton<Plain>();
        Container.RegisterSingleton<Square>(null, ScopeType.SCREEN);
        Container.EnterScope(ScopeType.SCREEN);
        var circle = Container.Resolve<IShape>();

        var shapes = AppContext.ResolveCollection<IShape>();
        Assert.Equal([typeof(Square), typeof(Ball), typeof(Circle)], shapes.Select(shape => shape.GetType()));
        // The Circle resolved earlier must be the one in the collection, not a second instance.
        // The next check compares sets, so it proves equal members but not equal order.
        Assert.Contains(circle, shapes);
        Assert.Equal(shapes.ToHashSet(), [.. Container.ResolveCollection<IShape>()]);
    }

    /// <summary>
    /// A null from the factory is returned but not kept. Call 1 gives null, call 2 makes the
    /// Circle, and the last resolve takes the kept one, so the count stops at 2.
    /// </summary>
    [Fact]
    public void Factories_are_asked_again_until_they_give_something()
    {
        var calls = 0;
        Container.RegisterSingleton<IShape>(() => ++calls == 1 ? null : new Circle());
        Assert.Null(Container.Resolve<IShape>());
        Assert.Same(Container.Resolve<IShape>(), Container.Resolve<IShape>());
        Assert.Equal(2, calls);
    }

    [Fact]
    public void The_container_can_be_set_once_until_it_is_cleared()
    {
        // The container answers for IServiceLocator itself, though no test registers that.
        Assert.Same(Container, AppContext.Resolve<IServiceLocator>());
        Assert.Equal("Container already set", Assert.Throws<IoCException>(() => AppContext.Container = Container).Message);
        AppContext.Clear();
        Assert.StartsWith("container not set yet type=", Assert.Throws<IoCException>(() => AppContext.Resolve<Plain>()).Message);

        // Boot sets a container of its own, which works only because Clear has removed the
        // fixture's one.
        TestContextBootstrap.Create().SetGameObject(new SceneObject("other"))
            .SetConfigure(container => container.RegisterSingleton<Plain>()).Boot();
        Assert.NotNull(AppContext.Resolve<Plain>());
    }

    [Fact]
    public void Annotated_classes_register_themselves()
    {
        // The module is given the whole test assembly and picks up Annotated by its Service
        // attribute, under the interface and key named there.
        Container.RegisterModule(new IoC.IoC.AnnotationModule(typeof(ContainerTests).Assembly));
        Assert.IsType<Annotated>(Container.Resolve<IAnnotated>("noted"));
    }

    public interface IShape;
    public interface IRound : IShape;
    public interface IAnnotated;
    public class Circle : IShape;
    public class Square : IShape;
    public class Ball : IRound;
    public class Plain;
    public class ScreenPart : SceneComponent;

    [Service(ScopeType.APP, typeof(IAnnotated), "noted")]
    public class Annotated : IAnnotated;

    public class Hen
    {
        [Inject] private Egg _egg = null!;
        public Egg Egg => _egg;
    }

    public class Egg
    {
        [Inject]
        public Egg(Hen hen) => Hen = hen;

        public Hen Hen { get; }
    }

    public class NeedsShape : SceneComponent
    {
        [Inject] private IShape _shape = null!;
        public IShape Shape => _shape;
    }
}
