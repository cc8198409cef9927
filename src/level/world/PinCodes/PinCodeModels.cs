namespace Noxel.Location.Model;

/// <summary>A locker that opens with a code.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class PinCodeLockerModel : StateInteractObjectModel
{
    public string ErrorSound { get; private set; } = "";
    public string SuccessSound { get; private set; } = "";
    public string NumberButtonSound { get; private set; } = "";

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.PIN_CODE_LOCKER;
}

/// <summary>A text in the house that tells the code of a locker.</summary>
public sealed class PinCodeModel : StateInteractObjectModel
{
    public string PinCodeLockerId { get; private set; } = "";

    /// <summary>Whether the code can be read only while the flashlight is on.</summary>
    public bool NeedFlashlight { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.PIN_CODE;
}
