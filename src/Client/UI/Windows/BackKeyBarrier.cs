namespace Vexmoor.Client;

/// <summary>Keeps the back key from the windows behind its own, which does not answer that key itself.</summary>
public sealed class BackKeyBarrier : Component
{
    protected override void OnEnable() => BackKey.Add(Ignore);

    protected override void OnDisable() => BackKey.Remove(Ignore);

    private void Ignore()
    {
    }
}
