namespace ZelkUI.Core.Exception;

/// <summary>The container or screen of a view was destroyed before the view was ready.</summary>
public sealed class UICreateCanceledException(string message) : PromiseCancelled(message);
