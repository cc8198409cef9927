namespace Engine;

/// <summary>A part of the engine. The host calls its methods in each frame, in the order in which they stand here.</summary>
internal abstract class HostSystem
{
    /// <summary>Reads the devices and passes on pointer events, typed text and gestures.</summary>
    public virtual void ReadInput()
    {
    }

    /// <summary>Before each physics step: takes over the positions that code has set.</summary>
    public virtual void BeforeStep()
    {
    }

    public virtual void Step()
    {
    }

    public virtual void AfterUpdates()
    {
    }

    /// <summary>Moves all animators forward, then raises the events of their clips.</summary>
    public virtual void Animate()
    {
    }

    /// <summary>Moves the agents that walk on navigation meshes.</summary>
    public virtual void MoveAgents()
    {
    }

    public virtual void PlaySounds()
    {
    }

    public virtual void LayOut()
    {
    }

    public virtual void Draw()
    {
    }

    /// <summary>Called outside the frame's order: copies of this template will soon enter the scene, and the system can prepare for them.</summary>
    public virtual void Expect(SceneObject master)
    {
    }

    /// <summary>The host ends. All objects have already been destroyed.</summary>
    public virtual void End()
    {
    }
}
