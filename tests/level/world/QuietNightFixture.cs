namespace Noxel.Tests.Level.World;

/// <summary>The first morning in the shipped house without the monster. <see cref="Actor"/> plays it as a player does.</summary>
public abstract class QuietNightFixture : IDisposable
{
    protected QuietNightFixture()
    {
        Actor = new HousePlayer(Run);
        Actor.BeginNight(LevelDifficulty.NORMAL);
        Get<MonsterService>().MonsterEnabled = false;
    }

    protected GameRun Run { get; } = new();
    protected HousePlayer Actor { get; }
    protected static NoxelWorld House => Get<NoxelWorld>();

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static T Get<T>() => AppContext.Resolve<T>();
}
