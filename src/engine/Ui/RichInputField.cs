namespace Engine;

/// <summary>An input field whose text is a styled label.</summary>
public class RichInputField : InputField;
