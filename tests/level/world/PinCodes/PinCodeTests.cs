/*
 * Checks the code of a safe from its creation to the open door: the places that show it, the
 * flashlight that reveals it and the keypad that takes it. Tests of the code and the keypad first
 * call Spawned, which dispatches the event that ends spawning, and then work through PinService.
 * The keypad tests click keys by their names and read the answer from CodeLabel.
 */
namespace Noxel.Tests.Level.World.PinCodes;

public class PinCodeTests() : PlaceFixture("""
    <use template="World/PinCodeLocker/pfSafe" name="pfSafe"><PinCodeLockerModel objectId="pfSafe"/></use>
    <use template="World/PinCode/pfPinCode" name="pfPinCode"/>
    <use template="World/PinCode/pfPinCode" name="pfPinNote"><PinCodeModel needFlashlight="false"/></use>
    """)
{
    private static PinLockerController Safe => Thing<PinLockerController>("pfSafe");

    [Fact]
    public void All_places_show_the_same_code_of_the_safe_and_it_never_changes()
    {
        Spawned();
        var code = Safe.PinCode;
        Assert.InRange(int.Parse(code), 1000, 9998);
        // A second spawn event must keep the code that the first one left.
        Spawned();
        Assert.Equal(code, Safe.PinCode);
        Assert.All(Get<PinService>().PinCodeObjects, shown => Assert.Equal(code, shown.PinCode));
        // Assert.All also passes for an empty list, so the count makes sure that both pfPinCode
        // and pfPinNote were compared.
        Assert.Equal(2, Get<PinService>().PinCodeObjects.Count);
    }

    [Fact]
    public void Hidden_digits_can_be_read_while_the_flashlight_is_on()
    {
        var (hidden, plain) = (Thing<PinCodeController>("pfPinCode"), Thing<PinCodeController>("pfPinNote"));
        Assert.Equal((false, true), (hidden.CodeTextEnabled, plain.CodeTextEnabled));
        // Only pfPinCode follows the flashlight. With needFlashlight set to false, pfPinNote stays
        // readable before, during and after.
        House.Dispatch(new FlashlightEvent(FlashlightEvent.FLASHLIGHT_ACTIVATED, new FlashlightModel()));
        Assert.Equal((true, true, ObjectState.ON), (hidden.CodeTextEnabled, plain.CodeTextEnabled, hidden.ObjectState));
        House.Dispatch(new FlashlightEvent(FlashlightEvent.FLASHLIGHT_DEACTIVATED, new FlashlightModel()));
        Assert.Equal((false, true, ObjectState.OFF), (hidden.CodeTextEnabled, plain.CodeTextEnabled, hidden.ObjectState));
    }

    [Fact]
    public void Enter_confirms_once_whatever_was_clicked_before()
    {
        Spawned();
        Get<PinService>().OpenDialog("pfSafe");
        var keypad = Opened<PinCodeDialog>();
        var answers = 0;
        // This listener counts the clicks that reach the Enter button. Key2 was clicked last, and
        // the Enter key must still trigger pfEnter exactly once; two digits are too few, so access
        // is denied.
        keypad.Object.RequireChildRecursive("pfEnter").Get<Button>()!.OnClick.Add(() => answers++);
        Click(keypad, "Key1");
        Click(keypad, "Key2");
        Hands.Press(Key.Enter);
        Frames(2);
        Hands.Release(Key.Enter);
        Frames(2);
        Assert.Equal((1, Texts.Message("#dlgPinCode_btnAccessDenied")), (answers, Text(keypad, "CodeLabel")));
    }

    [Fact]
    public void The_safe_refuses_a_wrong_code_and_opens_with_the_right_one()
    {
        Spawned();
        Get<PinService>().OpenDialog("pfSafe");
        var keypad = Opened<PinCodeDialog>();
        Type("123");
        Click(keypad, "pfEnter");
        Assert.Equal(Texts.Message("#dlgPinCode_btnAccessDenied"), Text(keypad, "CodeLabel"));
        // Typing after a refusal starts a new entry, and a fifth digit is dropped: 98765 leaves
        // 9876.
        Type("98765");
        Assert.Equal("9876", Text(keypad, "CodeLabel"));
        Click(keypad, "pfClear");
        Assert.Equal("", Text(keypad, "CodeLabel"));
        Assert.False(Safe.Opened);
        Type(Safe.PinCode);
        Click(keypad, "pfEnter");
        Assert.Equal(Texts.Message("#dlgPinCode_btnCorrect"), Text(keypad, "CodeLabel"));
        Assert.True(Safe.Opened);
        Assert.True(IsHeld);
        AllClosed();
        Assert.Equal((0, 0), (Player.MovementLockCount, Player.RotationLockCount));

        Get<PinService>().OpenDialog("pfSafe");
        keypad = Opened<PinCodeDialog>();
        // Once the safe is open, even an emptied entry is accepted.
        Type("1");
        Click(keypad, "pfClear");
        Click(keypad, "pfEnter");
        Assert.Equal(Texts.Message("#dlgPinCode_btnCorrect"), Text(keypad, "CodeLabel"));
        AllClosed();

        // It captures the variable keypad, not its first value, so after the reassignment it
        // clicks in the second dialog.
        void Type(string digits)
        {
            foreach (var digit in digits) Click(keypad, "Key" + digit);
        }
    }

    private static void Spawned() => Get<SpawnService>().Dispatch(new SpawnEvent(SpawnEvent.FINISHED));
}
