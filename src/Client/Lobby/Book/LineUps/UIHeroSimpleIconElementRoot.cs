namespace Vexmoor.Client;

/// <summary>Pieces of a strategy, and those that can stand in for them.</summary>
[NeedsRect]
public sealed class UIHeroSimpleIconElementRoot : Component
{
    public PieceRow Left = null!, Right = null!;

    public void InitUI(StandbyChess standby)
    {
        Left.Show(standby.Left);
        Right.Show(standby.Right);
    }
}
