/*
 * Each enabling starts a wait of HideDelay seconds; WaitHide drops a pending one first, so calling
 * it again starts the count anew.
 */
namespace Vexmoor.Client;

/// <summary>Deactivates its object some time after each activation.</summary>
public sealed class AutoHide : Component
{
    public float HideDelay = 1;

    private Action? _doHide;

    public void WaitHide()
    {
        CancelInvoke();
        Invoke(_doHide ??= DoHide, HideDelay);
    }

    public void DoHide() => SceneObject.SetActive(false);

    protected override void OnEnable() => WaitHide();

    protected override void OnDisable() => CancelInvoke();
}
