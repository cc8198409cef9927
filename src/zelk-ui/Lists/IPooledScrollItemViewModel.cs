namespace ZelkUI.PooledScroll;

/// <summary>One row's data.</summary>
public interface IPooledScrollItemViewModel
{
    /// <summary>For messages.</summary>
    string ItemId { get; }
}
