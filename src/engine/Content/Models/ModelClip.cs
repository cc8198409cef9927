namespace Engine;

/// <summary>A movement of a model's nodes, kept as keys so that two clips can be mixed.</summary>
public sealed record ModelClip(string Name, float Length, IReadOnlyList<ModelTrack> Tracks);
