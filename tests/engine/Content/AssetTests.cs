/*
 * Asks the content store for assets of different kinds and checks both the answer and the
 * complaints logged on the way. All but the last test start with Write, which puts files on disk
 * and restarts the host, so a host that knows the files exists before Assets is asked. Get answers
 * at once; Load returns a pending object that is still open after the call and is answered by
 * Host.Frame. The last test builds an AssetStore of its own, so that it can hold one read open
 * while another runs.
 */
namespace Engine.Tests;

public class AssetTests : ContentFixture
{
    [Fact]
    public void Assets_are_found_by_kind_and_path()
    {
        // A path with a dot is written as it stands, while pfRat becomes
        // Embeded/pfRat.template.xml. Assets are then asked for without the ending.
        Write(("Configs/Local.xml", "<a/>"), ("pfRat", """<object name="pfRat"><Hinge/></object>"""), ("pfAnt", """<object name="pfAnt"/>"""));

        Assert.Equal("<a/>", Assets.Get<TextAsset>("Configs/Local")!.Text);
        // Asking for a component type at a template's path gives the component on the template's
        // master itself, not on a copy.
        Assert.Same(Template("pfRat").Master.Get<Hinge>(), Assets.Get<Hinge>("Embeded/pfRat"));
        // pfRat was written first, so this expects the list sorted by path.
        Assert.Equal(["Embeded/pfAnt", "Embeded/pfRat"], Assets.Templates.Select(template => template.Path));
        Assert.Empty(Complaints);
    }

    [Fact]
    public void Another_letter_case_is_found_with_a_warning()
    {
        Write(("Configs/Local.xml", "<a/>"));
        Assert.NotNull(Assets.Get<TextAsset>("configs/LOCAL"));
        Assert.Contains("spelled Configs/Local", Assert.Single(Complaints));
    }

    [Theory]
    [InlineData("Nothing")]
    [InlineData("../outside")]
    [InlineData("Configs/../Configs/Local")]
    [InlineData("")]
    public void A_missing_asset_is_null_and_named_in_the_log(string path)
    {
        Write(("Configs/Local.xml", "<a/>"));
        // Gives "../outside" an existing file to point at, so null means the path was refused.
        // "Configs/../Configs/Local" would also lead to a real file if it were resolved.
        File.WriteAllText(Path.Combine(DataFolder, "outside.xml"), "<a/>");
        Assert.Null(Assets.Get<TextAsset>(path));
        Assert.Contains($"TextAsset {path}", Assert.Single(Complaints));
    }

    [Fact]
    public void A_broken_file_is_null_and_harms_no_other()
    {
        // pfBroken has no end tag and can't be parsed. The other two use it, one as a child and
        // one as its own base, and must still keep their Hinge.
        Write(("pfBroken", "<object name='x'>"), ("pfUser", """<object name="pfUser"><use template="pfBroken" name="b"/><Hinge/></object>"""),
            ("pfVariant", """<use template="pfBroken" name="pfVariant"><Hinge/></use>"""));
        Assert.Null(Assets.Get<Template>("Embeded/pfBroken"));
        Assert.Contains("pfBroken.template.xml(1)", Complaints[0]);
        Assert.NotNull(Template("pfUser").Create().Get<Hinge>());
        Assert.NotNull(Template("pfVariant").Create().Get<Hinge>());
    }

    [Fact]
    public void A_load_is_answered_in_a_later_frame()
    {
        Write(("Configs/Local.xml", "<a/>"));
        var loading = Assets.Load<TextAsset>("Configs/Local");
        var missing = Assets.Load<TextAsset>("Configs/None");
        Assert.False(loading.Done);
        Host.Frame();
        Assert.Equal("<a/>", loading.Value!.Text);
        Assert.True(missing.Done);
        Assert.Null(missing.Value);
        // Load and Get share one cached instance.
        Assert.Same(loading.Value, Assets.Get<TextAsset>("Configs/Local"));
    }

    [Fact]
    public void A_load_that_fails_is_answered_too()
    {
        // The constructor of Faulty throws. The load must still become done, or a coroutine
        // waiting for it would never go on.
        Write(("pfFaulty", "<object name='pfFaulty'><Faulty/></object>"));
        var loading = Assets.Load<Faulty>("Embeded/pfFaulty");
        Host.Frame();
        Assert.True(loading.Done);
        Assert.Single(Complaints);
    }

    [Fact]
    public void Loads_are_answered_in_the_order_of_the_calls()
    {
        // The first asset has 2000 children and takes far longer to read than the rest, so
        // answering in order of completion would put it last.
        Write(("pfBig", $"<object name=\"pfBig\">{string.Concat(Enumerable.Repeat("<object name=\"a\"><Furniture weight=\"1\"/></object>", 2000))}</object>"),
            ("pfSmall", """<object name="pfSmall"/>"""), ("a.txt", "a"));
        var order = new List<string>();
        var runner = new SceneObject("runner").Add<Hinge>();
        runner.Run(Wait("big", Assets.Load<Template>("Embeded/pfBig")));
        runner.Run(Wait("small", Assets.Load<Template>("Embeded/pfSmall")));
        runner.Run(Wait("text", Assets.Load<TextAsset>("a")));
        runner.Run(Wait("component", Assets.Load<Hinge>("Embeded/pfSmall")));
        Host.Frame();
        Assert.Equal(["big", "small", "text", "component"], order);

        System.Collections.IEnumerator Wait(string name, IPending loading)
        {
            // The coroutine rests here until the load is answered, so the list shows the order of
            // the answers.
            yield return loading;
            order.Add(name);
        }
    }

    [Fact]
    public void An_asset_that_is_still_being_loaded_can_be_read_at_once()
    {
        var parts = string.Concat(Enumerable.Repeat("<object name=\"a\"><Furniture weight=\"1\"/></object>", 200));
        Write([.. Enumerable.Range(0, 40).Select(i => ($"pf{i}", $"<object name=\"pf{i}\">{parts}</object>"))]);
        for (var i = 0; i < 40; i++)
        {
            Assets.Load<Template>($"Embeded/pf{i}");
            // The pause grows from 0 to 19500 spins, so that Get meets the load at different
            // stages: not begun, half done or finished.
            Thread.SpinWait(i * 500);
            Assert.Equal(200, Template($"pf{i}").Master.Children.Count);
        }
    }

    [Fact]
    public void A_host_that_ends_during_a_load_reports_nothing()
    {
        Write(("pfBig", $"<object name=\"pfBig\">{string.Concat(Enumerable.Repeat("<object name=\"a\"><Wrong/></object>", 2000))}</object>"));
        var loading = Assets.Load<Template>("Embeded/pfBig");
        Assets.Load<Template>("Embeded/pfNone");
        // Ends the host while the big load may still be running and pfNone waits behind it. The
        // frames that follow belong to the new host, which must not answer or report loads of the
        // old one.
        Restart();
        Frames(2);
        Assert.False(loading.Done);
        Assert.DoesNotContain(Complaints, complaint => complaint.Contains("pfNone"));
    }

    [Fact]
    public void One_asset_can_be_read_while_another_is_being_read()
    {
        using var begun = new ManualResetEventSlim();
        using var free = new ManualResetEventSlim();
        var store = new AssetStore(ContentFolder, _ => { });
        var house = Task.Run(() => store.Get(new AssetKind(typeof(Template), [""], _ => Wait()), new AssetFile(store, "house", "", "")));
        // Makes sure the first read is inside its reader before the second starts; otherwise the
        // two might not overlap.
        begun.Wait();
        var sound = Task.Run(() => store.Get(new AssetKind(typeof(AudioClip), [""], _ => "creak"), new AssetFile(store, "creak", "", "")));
        var heard = SpinWait.SpinUntil(() => sound.IsCompleted, 5000);
        // Comes before the assertion so that the blocked task is released even when the second
        // read timed out.
        free.Set();
        Assert.True(heard);
        Assert.True(SpinWait.SpinUntil(() => house.IsCompleted, 5000));

        string Wait()
        {
            begun.Set();
            free.Wait();
            return "house";
        }
    }
}
