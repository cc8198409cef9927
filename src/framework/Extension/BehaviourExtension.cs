namespace ZelkCommons.Extension;

public static class BehaviourExtension
{
    /// <summary>For callbacks that may arrive after the component's end.</summary>
    public static bool IsDestroyed(this SceneComponent? behaviour) => behaviour == null || behaviour.Object == null;
}
