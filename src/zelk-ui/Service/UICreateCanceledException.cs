namespace ZelkUI.Core.Exception;

/// <summary>The place of a view was gone before the view could be put there.</summary>
public sealed class UICreateCanceledException(string message) : System.Exception(message);
