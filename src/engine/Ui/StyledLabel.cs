namespace Engine;

/// <summary>The label that the kit's own builds on.</summary>
public class StyledLabel : TextGraphic;
