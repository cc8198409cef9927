namespace Engine;

/// <summary>Something that carries its object, and all colliders below it, through the level.</summary>
internal interface IMover;
