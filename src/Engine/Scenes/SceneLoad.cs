namespace Vexmoor.Engine;

/// <summary>A scene on its way in. It enters with the next frame in which its activation is allowed.</summary>
public sealed class SceneLoad : AsyncOperation
{
    private readonly Func<Scene> _load;

    internal SceneLoad(Func<Scene> load) => _load = load;

    public bool AllowActivation { get; set; } = true;

    public Scene? Scene { get; private set; }

    protected override bool IsReady => AllowActivation;

    protected override void Complete() => Scene = _load();
}
