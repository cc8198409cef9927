namespace ZelkUI.Dialog.Service;

/// <summary>A dialog that waits for its turn.</summary>
public sealed record DialogData(Type DialogType, object?[] Params);
