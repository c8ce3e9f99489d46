namespace Vexmoor.Client;

/// <summary>The local player's row at the foot of a ranking.</summary>
public sealed class UISelfRankItem : Component, IUpdate
{
    private const float AwayDistance = 150;
    private const float SlideSeconds = 0.4f;

    public UIRankingRow Row = null!;
    public CanvasGroup Group = null!;

    public SceneObject NotPlaced = null!;

    private float _away;

    /// <summary>The row slides off the screen's lower edge, or back.</summary>
    [Runtime]
    public bool IsAway { get; set; }

    /// <param name="selfRank">Less than 1 for no place; null while the server has not told it.</param>
    /// <param name="threshold">The last place that is told as a number.</param>
    public void InitUI(int? selfRank, int threshold)
    {
        PlayerInfo player = SelfPlayerInfo.Instance.PlayerInfo;
        int rank = selfRank ?? 0;
        string place = rank < 1 ? "–" : rank > threshold ? Localization.GetText("Ranking_8", threshold) : NumberText.Of(rank);
        Row.SetFillParam(RankLine.Of(player, rank, player.MMR) with { PlaceText = place }, 0);
        NotPlaced.SetActive(selfRank < 1);
    }

    public void Update()
    {
        _away = Mathf.MoveTowards(_away, IsAway ? 1 : 0, Time.UnscaledDelta / SlideSeconds);
        Group.Shift = new Vector2(0, -AwayDistance * _away * _away);
    }
}
