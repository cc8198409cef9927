namespace ZelkCommons.Input.Gesture.Model.Resolvers;

/// <param name="CompleteHandler">Called when a gesture that lasts ends.</param>
/// <param name="WorldOnly">Gestures over the interface are none of its business.</param>
public sealed record GestureData<T>(T Handler, T? CompleteHandler, bool WorldOnly, int Priority) where T : Delegate;
