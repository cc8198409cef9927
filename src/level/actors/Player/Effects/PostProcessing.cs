/*
 * Puts a post-processing profile on the player and takes it off again. When the player reports
 * INITED, the mediator looks at the session's LightHouse flag and, if it is set, has the service
 * load its profile and apply it.
 */
namespace Noxel.Player.Effects;

/// <summary>Changes how the player sees the house.</summary>
public sealed class PostProcessingService
{
    [Inject] private ResourceService _resourceService = null!;

    public void ApplyEffect(PlayerController player, string profilePath) =>
        _resourceService.LoadResource<PostProfile>(profilePath).Done(profile =>
        {
            // The load may end after the player's object is gone, so he is checked again here.
            if (!player.Alive) return;
            player.PostProcessEnabled = true;
            player.ApplyPostProcessProfile(profile);
        });

    public void Clear(PlayerController player) => player.ClearPostProcess();
}

/// <summary>Lights up the whole house if the game was started with that option.</summary>
public sealed class PostProcessingMediator : IWorldServiceInitiable
{
    private const string PostProcessingProfilePath = "PostProcessing/prLightHouse@embeded";

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private SessionRepository _sessionRepository = null!;
    [Inject] private PostProcessingService _postProcessingService = null!;

    public void Init() => _listening.To<PlayerEvent>(_noxelWorld.Require(), PlayerEvent.INITED, OnPlayerCreated);

    private void OnPlayerCreated(PlayerEvent evt)
    {
        // One INITED is enough: a later one must not load the profile again.
        _listening.End();
        if (_sessionRepository.Require().LightHouse) _postProcessingService.ApplyEffect(_noxelWorld.Require().Player!, PostProcessingProfilePath);
    }
}
