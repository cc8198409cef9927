namespace Engine;

/// <summary>A part of the engine that takes turns in the frame. The methods stand in the order in which a frame calls them.</summary>
internal abstract class HostSystem
{
    /// <summary>Devices are read once; pointer events, typed text and gestures go out.</summary>
    public virtual void ReadInput()
    {
    }

    /// <summary>Before each physics step moves anything: positions that code has written are taken over.</summary>
    public virtual void BeforeStep()
    {
    }

    public virtual void Step()
    {
    }

    public virtual void AfterUpdates()
    {
    }

    /// <summary>Time, transitions and poses of all animators, then their clip events.</summary>
    public virtual void Animate()
    {
    }

    /// <summary>Agents walk, turn and hold.</summary>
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

    /// <summary>Outside the frame's order: a tree like this will soon enter the scene. Time to prepare for it.</summary>
    public virtual void Expect(SceneObject master)
    {
    }

    /// <summary>The host ends; all objects are destroyed already.</summary>
    public virtual void End()
    {
    }
}
