/*
 * Checks that the builders describing a view or a list accept each setting once and throw on a
 * second attempt. No view is created: tests chain calls on a model and compare the exact exception
 * messages, so a change of wording breaks them.
 */
namespace ZelkUI.Tests.Service;

public class UiModelTests : KitFixture
{
    protected override Dictionary<string, string> Content => [];

    [Fact]
    public void A_container_is_set_once_by_kind_or_by_object()
    {
        var box = new SceneObject("Box");
        // A null object does not count as setting the container, so the kind that follows is
        // accepted.
        var byKind = UiModel.Create<Canvas>().Container((SceneObject?)null).Container(ContainerType.SAFE_AREA);
        Assert.Equal("Повторная установка контейнера 'SAFE_AREA' new 'OVERLAY'", Refused(() => byKind.Container(ContainerType.OVERLAY)));
        Assert.Equal("Повторная установка контейнера 'SAFE_AREA' new 'Box'", Refused(() => byKind.Container(box)));
        var byObject = UiModel.Create<Canvas>().Container(box.Transform);
        Assert.Equal("Повторная установка контейнера 'Box' new 'FULL_SCREEN'", Refused(() => byObject.Container(ContainerType.FULL_SCREEN)));
        // Once a container is set even null is refused, and the message has to match letter for
        // letter, spelling included.
        Assert.Equal("Повторная установка контейнера 'Box' new 'empty contaoner'", Refused(() => byObject.Container((SceneObject?)null)));
        Assert.Same(box, byObject.Data.Container);
    }

    [Fact]
    public void Callbacks_and_names_are_set_once()
    {
        // A null name leaves the name free, so "A" is still accepted and only "B" is refused.
        var model = UiModel.Create<Canvas>().Name(null).Name("A").LoadCallback<Canvas>(_ => { });
        Refused(() => model.Name("B"));
        // The plain and the typed callback fill the same slot, so either is refused after the
        // other.
        Refused(() => model.LoadCallback(_ => { }));
        Assert.Equal("Callback already set", Refused(() => model.LoadCallback<Canvas>(_ => { })));
        var list = UiCollectionModel.Create<Canvas>(new[] { 1 }).ControllerParamConverter<int>(_ => []).LoadItemCallback(_ => { });
        Assert.Equal("Повторная установка конвертера", Refused(() => list.ControllerParamConverter<int>(_ => [])));
        Assert.Equal("LoadItemCallback already set", Refused(() => list.LoadItemCallback<Canvas>(_ => { })));
    }

    /// <summary>
    /// Assert.Throws accepts only this exact exception type, not one derived from it.
    /// </summary>
    private static string Refused(Action action) => Assert.Throws<InvalidOperationException>(action).Message;
}
