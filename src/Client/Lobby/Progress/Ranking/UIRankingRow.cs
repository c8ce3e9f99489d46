namespace Vexmoor.Client;

/// <summary>All that a row of a ranking shows, ready to be shown, so that filling it builds nothing.</summary>
public sealed record RankLine(PlayerInfo Player, int Place, string Name, string Level, Sprite? CupIcon, string CupName, string Points)
{
    public string PlaceText { get; init; } = NumberText.Of(Place);

    public bool IsOwn => Player.UserId == SelfPlayerInfo.Instance.UserId;

    /// <summary>A player whose profile is still on its way has no name yet.</summary>
    public static RankLine Of(PlayerInfo player, int place, uint rating)
    {
        var standing = CupStanding.Of(rating);
        bool isKnown = player.UserName != "";
        return new(player, place, isKnown ? player.UserName : "…", isKnown ? Localization.GetText("Team_26", player.Level) : "",
            standing.Icon, standing.Name, NumberText.Of(standing.Points));
    }
}

/// <summary>A player on a ranking: a row, or a step of the best three. It opens the player's profile.</summary>
[NeedsRect]
public sealed class UIRankingRow : Component, IScrollViewFillItem
{
    private const float ClickCoolDownMs = 1000;

    public Image? Ground;
    public Sprite? Plain;
    public Sprite? Own;
    public PlaceBadge Place = null!;
    public UIHeadBoxItem Head = null!;
    public Text textName = null!;
    public Text? txtLv;
    public Image picDanIcon = null!;
    public Text textCup = null!;
    public Text? textPoints;

    private RankLine? _line;

    public void SetFillParam(object? p, int idx)
    {
        _line = p as RankLine;
        if (_line == null)
        {
            return;
        }

        Ground?.Sprite = _line.IsOwn ? Own : Plain;
        Place.Show(_line.Place, _line.PlaceText);
        Head.InitUI(_line.Player);
        textName.Value = _line.Name;
        txtLv?.Value = _line.Level;
        picDanIcon.Sprite = _line.CupIcon;
        textCup.Value = _line.CupName;
        textPoints?.Value = _line.Points;
        GetComponent<RowEntrance>()?.Play(idx);
    }

    public void OnClickCell()
    {
        if (_line == null || !Util.OperateCD.IsOperate("RankingOpen", ClickCoolDownMs))
        {
            return;
        }

        if (_line.IsOwn)
        {
            UIPopupTips.ShowLocalized("Ranking_7");
            return;
        }

        PlayerInfoManager.Instance.RequestPlayerDetailInfo(_line.Player.UserId, static player =>
        {
            if (UIRanking.IsVisable)
            {
                UIHallMainPlayer.OpenUI(player);
            }
        });
    }
}
