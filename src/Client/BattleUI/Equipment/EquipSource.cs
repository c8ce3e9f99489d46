namespace Vexmoor.Client;

/// <summary>A piece of equipment and where it sits; <paramref name="Chessman"/> is its wearer.</summary>
public sealed record EquipSource(EquipmentData Data, EquipSource.State CurState, ChessmanCardData? Chessman = null)
{
    public enum State
    {
        None,
        InWarehouse,
        InChessman,
        InComposeTree,
    }
}

/// <summary>What the tip that offers compositions for a piece shows.</summary>
public sealed record EquipGuideData(EquipGuideData.GuideType CurType, ChessmanCardData Target, EquipSource? EquipData = null)
{
    public enum GuideType
    {
        None,
        Compose,
        Equips,
    }

    /// <summary>What the piece's equipment and the new one can become.</summary>
    public List<EquipmentData> ComposeList { get; } = EquipData == null ? [] : Composing.With(Target, EquipData.Data);
}
