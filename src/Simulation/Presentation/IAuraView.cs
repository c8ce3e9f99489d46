namespace Vexmoor.Simulation;

/// <summary>The ring of an aura.</summary>
public interface IAuraView
{
    void Show(uint campId);

    void Hide();

    /// <summary>Gives the ring back; the view must not be used afterwards.</summary>
    void Release();
}
