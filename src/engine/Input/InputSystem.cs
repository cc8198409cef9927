namespace Engine;

/// <summary>Reads the devices once a frame, and tells the game when its window loses the focus, is minimised or is closed.</summary>
internal sealed class InputSystem(IInputBackend backend) : HostSystem
{
    private bool _captured, _attended, _focused = true, _minimised;

    public override void ReadInput()
    {
        var state = backend.Read();
        DrawSystem.Hidden = state.Minimised || state.SwitchedAway;
        // Without a window manager the window never gets the focus. The game must not stand still then.
        _attended |= state.Focused;
        Clock.Still = _attended && !state.Focused;
        Display.Set(state.Width, state.Height, state.Dpi);
        Keys.Take(state);
        Pointer.Take(state);
        if (state.Focused != _focused)
        {
            _focused = state.Focused;
            var focused = _focused;
            MainQueue.Post(() => CallLists.TellApp(component => component.CallAppFocus(focused)));
        }
        if (state.Minimised != _minimised)
        {
            _minimised = state.Minimised;
            var minimised = _minimised;
            MainQueue.Post(() => CallLists.TellApp(component => component.CallAppPause(minimised)));
        }
        if (state.CloseAsked) MainQueue.Post(App.Quit);
    }

    // The game may capture and release the pointer several times in a frame. The device follows once, at the frame's end.
    public override void LayOut()
    {
        if (Pointer.Captured == _captured) return;
        _captured = Pointer.Captured;
        backend.Capture(_captured);
    }

    public override void End()
    {
        if (_captured) backend.Capture(false);
        Keys.Reset();
        Pointer.Reset();
    }
}
