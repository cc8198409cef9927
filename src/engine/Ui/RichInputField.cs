namespace Engine;

/// <summary>The field whose text is a styled label.</summary>
public class RichInputField : InputField;
