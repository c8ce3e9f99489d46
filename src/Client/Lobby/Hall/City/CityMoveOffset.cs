namespace Vexmoor.Client;

/// <summary>One layer of the town, and how far it slides, in pixels.</summary>
public sealed class ContexMove
{
    public string RootName = "";
    public float MoveX;
}

/// <summary>Slides layers of the town aside for as long as its screen exists.</summary>
public sealed class CityMoveOffset : Component
{
    /// <summary>In seconds.</summary>
    public float Duration = 1;

    public ContexMove[] ContexMoves = [];
    public bool AutomatedShow = true;

    protected override void OnCreate()
    {
        foreach (ContexMove move in AutomatedShow ? ContexMoves : [])
        {
            CityMain.GetCityBackManager(move.RootName)?.UpdateUI(new UIContex(move.MoveX, Duration, null));
        }
    }

    protected override void OnDestroy()
    {
        foreach (ContexMove move in AutomatedShow ? ContexMoves : [])
        {
            CityMain.Instance?.GetCityBackManagerByName(move.RootName)?.OnResetPostion(new UIContex(Duration, null));
        }
    }
}
