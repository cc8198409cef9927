namespace Engine;

/// <summary>A rule that templates must obey, each by itself or all together.</summary>
public interface ITemplateRule
{
    /// <summary>Called once for each template, in the order of their paths. Mistakes are reported with the object or component that is wrong.</summary>
    void Check(Template template, Action<EngineObject, string> mistake);
}
