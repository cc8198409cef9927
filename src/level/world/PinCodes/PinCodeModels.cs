namespace Noxel.Location.Model;

/// <summary>Opens with a code.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class PinCodeLockerModel : StateInteractObjectModel
{
    public string ErrorSound { get; private set; } = "";
    public string SuccessSound { get; private set; } = "";
    public string NumberButtonSound { get; private set; } = "";

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.PIN_CODE_LOCKER;
}

/// <summary>Shows the code of a locker.</summary>
public sealed class PinCodeModel : StateInteractObjectModel
{
    public string PinCodeLockerId { get; private set; } = "";

    /// <summary>Only the flashlight brings it out.</summary>
    public bool NeedFlashlight { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.PIN_CODE;
}
