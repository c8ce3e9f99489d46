/*
 * Writes each hook to the list in SceneTest under the probe's name, then runs the reaction a test
 * has set.
 */
namespace Vexmoor.Engine.Tests;

/// <summary>Notes its hooks, and can be told to do something in them.</summary>
public sealed class Probe : Component, IUpdate, ILateUpdate
{
    public Action<string>? Reaction;

    public void Update() => Note("update");

    public void LateUpdate() => Note("late");

    protected override void OnCreate() => Note("create");

    protected override void OnEnable() => Note("enable");

    protected override void OnStart() => Note("start");

    protected override void OnDisable() => Note("disable");

    protected override void OnDestroy() => Note("destroy");

    private void Note(string hook)
    {
        // The note comes before the reaction, so hooks that the reaction sets off are listed after
        // it, and an exception does not lose it.
        SceneTest.Calls.Add($"{Name}.{hook}");
        Reaction?.Invoke(hook);
    }
}
