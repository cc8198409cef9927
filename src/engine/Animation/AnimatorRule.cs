namespace Engine;

/// <summary>Checks that a template has all objects and components that the clips of its animators move.</summary>
internal sealed class AnimatorRule : ITemplateRule
{
    public void Check(Template template, Action<EngineObject, string> mistake)
    {
        foreach (var animator in template.Master.AllInChildren<Animator>(inactive: true))
        {
            foreach (var state in animator.Controller?.States ?? []) Check(state, animator, mistake);
        }
    }

    private static void Check(ClipState state, Animator animator, Action<EngineObject, string> mistake)
    {
        foreach (var track in state.Clip?.Tracks ?? [])
        {
            if (TrackOwner.Find(animator.Object, track) == null)
                mistake(animator, $"The clip of {state.Name} finds no \"{track.Path}\" with {track.Target.Member.Name}.");
        }
    }
}
