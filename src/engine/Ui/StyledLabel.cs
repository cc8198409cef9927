namespace Engine;

/// <summary>Base of the labels that the interface kit adds.</summary>
public class StyledLabel : TextGraphic;
