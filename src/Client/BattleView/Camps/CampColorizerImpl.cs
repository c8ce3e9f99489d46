namespace Vexmoor.Client;

/// <summary>Recolours or switches one kind of visual for a <see cref="CampColorizer"/>.</summary>
[TypeRegister(typeof(CampColorizerImpl))]
public abstract class CampColorizerImpl : Component
{
    protected int CampIdx { get; private set; }

    public void SetCamp(int campIdx)
    {
        CampIdx = campIdx;
        Refresh();
    }

    public abstract void Refresh();
}
