namespace ZelkCommons.Loader.Item;

public enum LoadingState
{
    CREATED = 0,
    IN_PROGRESS = 1,
    COMPLETED = 2,
    ERROR = 3,
}
