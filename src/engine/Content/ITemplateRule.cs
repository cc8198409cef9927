namespace Engine;

/// <summary>Something that must be true of all templates together, or of each one.</summary>
public interface ITemplateRule
{
    /// <summary>Called once for each template, sorted by path. Each mistake names the object or component that has it.</summary>
    void Check(Template template, Action<EngineObject, string> mistake);
}
