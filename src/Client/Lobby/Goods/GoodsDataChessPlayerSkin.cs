namespace Vexmoor.Client;

public sealed class GoodsDataChessPlayerSkin(ItemData baseData, int count) : GoodsData(baseData, count)
{
    /// <summary>True for every skin of the avatar in use.</summary>
    public override bool IsUsing => BagDataMgr.Instance.IsUsingChessPlayer(ParentId);
}
