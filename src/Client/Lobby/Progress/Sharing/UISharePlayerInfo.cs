/*
 * Fills a card from one player's record in a single call. The QR texture is made on demand, shared
 * by later calls and released with the card.
 */
namespace Vexmoor.Client;

/// <summary>The card that a player shares: avatar, name, matches, the season's best cup and the channel's address.</summary>
public sealed class UISharePlayerInfo : Component
{
    private const int CodePixels = 256;

    public ModelView rawRole = null!;
    public UIHeadBoxItem HeadItem = null!;
    public Text txtID = null!;
    public Text txtName = null!;
    public Text txtWinCnt = null!;
    public Text txtTotal = null!;
    public Image imgDan = null!;
    public Text txtDan = null!;
    public Text txtDanScore = null!;
    public RawImage rawQR = null!;

    private Texture2D? _code;

    public void InitUI(PlayerInfo player)
    {
        // Picture, name and points of the cup are all read from this one standing, which is worked
        // out from MaxMMR.
        var best = CupStanding.Of(player.MaxMMR);
        rawRole.ShowAvatar(player.ChessPlayerSkin);
        HeadItem.InitUI(player);
        txtID.SetKey("MainPlayer_24", player.UserId);
        txtName.Value = player.UserName;
        txtWinCnt.Value = NumberText.Of(player.MvpCnt);
        txtTotal.Value = NumberText.Of(player.CompetitionCnt);
        imgDan.Sprite = best.Picture;
        txtDan.Value = best.Name;
        txtDanScore.SetKey("Profile_Points", best.Points);
        // A texture once made is kept, also when the card is filled for another player. If the
        // result was null, the image is hidden and the next call tries again.
        rawQR.Picture = _code ??= ShareMgr.GenerateQRCode(GlobalConfig.Instance.GetChannelConfig().QrCodeUrl, CodePixels);
        rawQR.SceneObject.SetActive(_code != null);
    }

    protected override void OnDestroy() => _code?.Destroy();
}
