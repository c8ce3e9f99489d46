namespace Vexmoor.Client;

/// <summary>Shows an object in the colour of a camp, as the local player sees that camp.</summary>
public sealed class CampColorizer : Component
{
    public const int OwnCamp = 0, OtherCamp = 1, NoCamp = 2;

    public CampColorizerImpl[] Impls = [];

    /// <summary>Swaps the own and the other camp.</summary>
    public bool InvertCamp;

    public bool RefreshOnStart;

    /// <summary>0 is no camp.</summary>
    [Runtime]
    public uint CampId
    {
        get;
        set
        {
            if (value == field)
            {
                return;
            }

            field = value;
            Refresh();
        }
    }

    public void Refresh()
    {
        int index = CampId == 0 ? NoCamp : (CampId == BattleStuff.HostCamp) != InvertCamp ? OwnCamp : OtherCamp;
        foreach (CampColorizerImpl impl in Impls)
        {
            impl.IfAlive()?.SetCamp(index);
        }
    }

    protected override void OnStart()
    {
        if (RefreshOnStart)
        {
            Refresh();
        }
    }
}
