/*
 * Opens dialogs through DialogService or the dialog manager, works them with clicks and keys, and
 * checks texts, answers and closing. Answers from callbacks gather in _answers, where a second
 * call would show as an extra entry. The last test goes over the dialog types found by reflection
 * and looks into their templates.
 */
using System.Reflection;

namespace Noxel.Tests.Shell.Ui;

public class DialogServiceTests : UiFixture
{
    private static DialogService Service => Get<DialogService>();
    private readonly List<string> _answers = [];

    [Fact]
    public void An_alert_translates_its_texts_and_calls_back_when_it_is_confirmed()
    {
        // A text with "#" is a translation key, while "Plain" appears as it stands.
        Service.ShowAlert("#dlgAlert_cancelled", "Plain", () => _answers.Add("ok"));
        var alert = Opened<AlertDialog>();
        Assert.Equal("Cancelled", Text(alert, "TitleText"));
        Assert.Equal("Plain", Text(alert, "MessageText"));
        Click(alert, "OkButton");
        Assert.Equal(["ok"], _answers);
        AllClosed();
    }

    [Theory]
    [InlineData("YesButton", ConfirmDialog.ConfirmResult.YES)]
    [InlineData("NoButton", ConfirmDialog.ConfirmResult.NO)]
    [InlineData("Escape", ConfirmDialog.ConfirmResult.NO)]
    public void A_question_has_two_answers(string button, ConfirmDialog.ConfirmResult expected)
    {
        Service.Confirm("Sure?", "", result => _answers.Add(result.ToString()));
        var question = Opened<ConfirmDialog>();
        Assert.Equal("Yes", Text(question, "YesButtonTitle"));
        Assert.Equal("No", Text(question, "NoButtonTitle"));
        // Escape is a key and not a button of the dialog; it must give the same answer as
        // NoButton.
        if (button != "Escape") Click(question, button);
        else Hands.Press(Key.Escape);
        Frames(10);
        Assert.Equal([expected.ToString()], _answers);
        AllClosed();
    }

    [Fact]
    public void Dialogs_open_and_close_while_the_game_is_paused()
    {
        Clock.TimeScale = 0;
        Service.ShowSystemError();
        var error = Opened<ErrorDialog>();
        Assert.Equal("Something went wrong.", Text(error, "MessageText"));
        Click(error, "OkButton");
        AllClosed();
    }

    [Fact]
    public void Cancelling_the_connection_dialog_may_leave_the_screen()
    {
        // The callback changes the screen while the dialog is still handling the click, so the
        // closing must cope with both.
        Dialogs.ShowModal<ConnectErrorDialog>(null, (Action)(() => Get<ScreenManager>().LoadScreen(typeof(DialogServiceTests))));
        Click(Opened<ConnectErrorDialog>(), "CancelButton");
        Assert.False(Dialogs.HasAnyDialog());
        // Without its first letter the word matches "Exception" as well as "exception".
        Assert.DoesNotContain(LogLines.Texts, line => line.Contains("xception"));
    }

    /// <summary>
    /// The three types only point to the assemblies to search. A new dialog is covered once its
    /// name ends in "Dialog" and it bears the attribute.
    /// </summary>
    public static TheoryData<Type> AllDialogs => [.. new[] { typeof(AlertDialog), typeof(NoteController), typeof(ShopDialog) }.SelectMany(one => one.Assembly.GetTypes())
        .Where(type => type.Name.EndsWith("Dialog", StringComparison.Ordinal) && type.IsDefined(typeof(UIControllerAttribute), inherit: false))];

    [Theory]
    [MemberData(nameof(AllDialogs))]
    public void Every_dialog_has_a_sound(Type dialog)
    {
        var name = dialog.GetCustomAttribute<UIControllerAttribute>()!.Prefab.Replace("@embeded", "", StringComparison.Ordinal);
        Assert.NotNull(Assets.Get<Template>("Embeded/" + name)!.Create().InChildren<DialogSound>(inactive: true));
    }
}
