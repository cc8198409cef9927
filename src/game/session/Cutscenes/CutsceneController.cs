/*
 * Starts the cutscene by setting a flag on the object's animator, and silences the sounds below
 * the object when the game is paused. The pause listener lives as long as the component: OnCreated
 * adds it and OnDestroyed ends it.
 */
using Engine;
using Noxel.Util;
using ZelkCommons.Event;

namespace Noxel.Cutscene.Component;

/// <summary>Plays a loaded scene.</summary>
public sealed class CutsceneController : SceneComponent
{
    private const string ANIMATION_PARAM = "PlayCutscene";
    private const string CUTSCENE_NAME = "Cutscene";

    private readonly Listening _listening = new();

    /// <summary>Resolves when the scene has played to its end.</summary>
    public IPromise Play() => AnimatorTween.Create(Object).SetBool(ANIMATION_PARAM, true, CUTSCENE_NAME);

    protected override void OnCreated() =>
        _listening.To<GamePausedEvent>(GameApplication.Instance, GamePausedEvent.GAME_PAUSED, OnGamePaused);

    protected override void OnDestroyed() => _listening.End();

    private void OnGamePaused(GamePausedEvent evt)
    {
        // The event also carries a PauseStatus of false, for which nothing is to be halted.
        if (!evt.PauseStatus) return;
        foreach (var source in Object.AllInChildren<SoundSource>()) source.Halt();
    }
}
