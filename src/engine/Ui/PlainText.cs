namespace Engine;

/// <summary>A simple text.</summary>
public class PlainText : TextGraphic;
