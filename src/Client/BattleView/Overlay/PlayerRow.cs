/*
 * Keeps one player's row up to date. Create binds the player and sets what stays fixed, such as
 * name, portrait and frame; Show, called once per frame, moves the row to its rank and refreshes
 * the marks and numbers. Once the player is finished, the row still slides and keeps its marks,
 * but its numbers are no longer updated.
 */
namespace Vexmoor.Client;

/// <summary>One player's health, gold and level. It slides to the player's place in the ranking, and a click watches their board.</summary>
[NeedsRect]
[ResourceConfig("BattleView/Overlay/PlayerRow", false)]
public sealed class PlayerRow : PrefabInstance<PlayerRow>
{
    private const float Spacing = 53;
    private const float TeamGap = 8;
    private const float SlideSpeed = 400;
    private const float HealthSpeed = 0.6f;

    public SceneObject Selected = null!;
    public SceneObject Foe = null!;
    public Image Picture = null!;
    public Image Frame = null!;
    public Text Level = null!;
    public Text Seat = null!;
    public Text Label = null!;
    public Text Gold = null!;
    public Text Health = null!;
    public Image HealthFill = null!;
    public SceneObject Standing = null!;
    public Text Place = null!;

    private BattlePlayer _player = null!;
    private int _shownFrame = -1;

    public static PlayerRow Create(BattlePlayer player, Transform list)
    {
        PlayerRow row = Create(list, usePool: false)!;
        (row._player, row.Label.Value, row.Picture.Sprite) = (player, player.UserName ?? "", PortraitOf(player));
        row.Seat.Value = player.ID.ToString();
        bool isTeam = player.Team.PlayerList.Count > 1;
        // Wraps the number into the range of frames without going below 1: camps 1 to 4 keep their
        // number and camp 5 gets frame 1; player 8 gets frame 8 and player 9 frame 1.
        row.Frame.Sprite =
            Assets.Load<Sprite>(isTeam ? $"frame-camp{(player.CampId + 3) % 4 + 1}" : $"frame-player{(player.ID + 7) % 8 + 1}");
        return row;
    }

    public static Sprite? PortraitOf(BattlePlayer player) =>
        Assets.Load<Sprite>(CfgDataMgr.Instance.GetItemBaseData(player.HeadIconId)?.Icon ?? "art/face-hare");

    public void Watch() => BattleStuff.LockPlayer = _player;

    public void Show(BattlePlayer watched, BattlePlayer? opponent)
    {
        // After a gap there is nothing to slide from.
        float seconds = _shownFrame == Time.FrameCount - 1 ? Time.UnscaledDelta : float.MaxValue;
        _shownFrame = Time.FrameCount;
        int rank = (int)_player.Context.PlayerMgr.GetTeamRank(_player.Team);
        List<BattlePlayer> team = _player.Team.PlayerList;
        // The rank counts from 0, and teams are taken to be of equal size. The second member of
        // the team at rank 1 in a team of two stands at (1 * 2 + 1) * 53 + 8 = 167; a lone player
        // at rank 3 stands at 159.
        float top = (rank * team.Count + team.IndexOf(_player)) * Spacing + (team.Count > 1 ? rank * TeamGap : 0);
        RectTransform.AnchoredPosition = new Vector2(0, Mathf.MoveTowards(RectTransform.AnchoredPosition.Y, -top, SlideSpeed * seconds));
        Selected.SetActive(_player == watched);
        Foe.SetActive(_player == opponent);
        if (_player.IsFinish)
        {
            ShowOut(rank + 1);
            return;
        }

        float health = (float)_player.Hp / Math.Max(1, _player.Context.ModeCfgBase.MaxPlayerHp);
        HealthFill.FillAmount = Mathf.MoveTowards(HealthFill.FillAmount, health, HealthSpeed * seconds);
        HealthFill.Color = Theme.Color(health <= 0.25f ? "ember" : _player == watched ? "wisp" : "sky");
        (Health.Value, Gold.Value, Level.Value) = (_player.Hp.ToString(), _player.Gold.ToString(), _player.MatchLevel.ToString());
    }

    private void ShowOut(int place)
    {
        // Standing doubles as the mark that this has been done, so the place text is written once
        // and keeps its number even if the row moves later.
        if (!Standing.ActiveSelf)
        {
            return;
        }

        Standing.SetActive(false);
        Place.Value = string.Format(Localization.GetText("Battle_Rank"), place);
        CanvasGroup group = GetComponent<CanvasGroup>()!;
        (group.Gray, group.Alpha) = (true, 0.75f);
    }
}
