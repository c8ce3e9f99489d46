namespace Vexmoor.Client;

/// <summary>The mark of a piece that has been taken out of the game. A tap explains it.</summary>
[NeedsRect]
public sealed class BanMark : Component
{
    public void InitUI(ChessmanCardRes piece) => SceneObject.SetActive(BattleConfig.Instance.CheckContainsByCardId(piece.CardResId));

    public void Explain() => UIPopupTipsExt.ShowItem(SceneObject, "", Localization.GetText("PicComment_10"), eTipsPos.Above);
}
