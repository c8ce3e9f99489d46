namespace Vexmoor.Simulation;

/// <summary>Absorbs damage before health does. Whoever installs it owns it.</summary>
public sealed class HpShield : LinkNode<HpShield>
{
    public bool Active;
    public long Val;

    /// <summary>Raised when the shield is used up or dropped by its unit.</summary>
    public Callbacks<Action> UseOutCallback;

    public void NotifyUseOut() => UseOutCallback.Invoke();
}
