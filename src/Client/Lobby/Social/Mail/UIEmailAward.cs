namespace Vexmoor.Client;

/// <summary>The gifts of a letter and the button that claims them. It is hidden for a letter without any.</summary>
public sealed class UIEmailAward : Component
{
    public UIGoodsItem Gift = null!;
    public SceneObject BtnAccept = null!;
    public SceneObject TextIsAccept = null!;

    private ulong _mailId;

    private ViewList<UIGoodsItem> Cells => field ??= new(Gift);

    public void InitUI(CSDTMail emailData)
    {
        _mailId = emailData.Id;
        SceneObject.SetActive(emailData.Awards.Count > 0);
        BtnAccept.SetActive(!emailData.IsGetAward);
        TextIsAccept.SetActive(emailData.IsGetAward);
        Cells.Show(GoodsData.Of(emailData.Awards), (cell, goods) =>
        {
            cell.InitUI(goods, bDefCB: true);
            cell.Cell.State = emailData.IsGetAward ? CellState.Claimed : default;
        });
    }

    public void OnAccept() => EmailDataMgr.Instance.ReqCanGetEmailAward(_mailId);
}
