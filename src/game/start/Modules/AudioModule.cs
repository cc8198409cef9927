/*
 * Registers the audio services. AudioService is a component on a prefab, so a factory creates it,
 * while the others are registered by type alone.
 */
namespace Noxel.Core.Audio.IoC;

public sealed class AudioModule : IIoCModule
{
    private const string AudioManagerTemplate = "Embeded/Audio/pfAudioManager";

    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<AudioService>(CreateAudioService);
        container.RegisterSingleton<SoundService>();
        container.RegisterSingleton<AudioListenerService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<MusicService>();
    }

    private static AudioService CreateAudioService()
    {
        var template = Assets.Get<Template>(AudioManagerTemplate) ?? throw new NullReferenceException("Audio Manager prefab not found!");
        // AppContext.Container must be set before this factory runs, because the copy becomes a
        // child of its transform.
        var manager = template.Create(AppContext.Container!.Transform);
        manager.Name = "_audioManager_";
        return manager.Get<AudioService>()!;
    }
}
