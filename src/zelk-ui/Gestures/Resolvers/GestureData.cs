namespace ZelkCommons.Input.Gesture.Model.Resolvers;

/// <param name="CompleteHandler">Called at the end of gestures that last, such as a drag.</param>
/// <param name="WorldOnly">The handler doesn't get gestures over the interface.</param>
public sealed record GestureData<T>(T Handler, T? CompleteHandler, bool WorldOnly, int Priority) where T : Delegate;
