namespace ZelkUI.PooledScroll;

/// <summary>The data of one row.</summary>
public interface IPooledScrollItemViewModel
{
    /// <summary>Names the row in messages of the log.</summary>
    string ItemId { get; }
}
