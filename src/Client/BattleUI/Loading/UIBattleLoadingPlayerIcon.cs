/*
 * Draws one player's card. Init fills in colours, name, portrait and rank and sets the starting
 * percentage; after that the ProgressValue setter alone keeps number, bar and finished mark in
 * step.
 */
namespace Vexmoor.Client;

/// <summary>One player's card on the loading screen.</summary>
[NeedsRect]
public sealed class UIBattleLoadingPlayerIcon : Component
{
    private const int PlayerColors = 8;

    public UIHeadBoxItem Portrait = null!;
    public Image Avatar = null!;
    public Image Border = null!;
    public VerticalGradient Dusk = null!;
    public Image RankIcon = null!;
    public Text RankText = null!;
    public Text NameText = null!;
    public UIImageProgressTween Progress = null!;
    public UIImageSwitch ProgressLook = null!;
    public Text ProgressText = null!;
    public SceneObject LoadingSucObj = null!;
    public SceneObject You = null!;

    /// <summary>The colour of the local player's name.</summary>
    public Color Green;

    public BattlePlayerData? PlayerData { get; private set; }

    /// <summary>In percent.</summary>
    [Runtime]
    public uint ProgressValue
    {
        get;
        set
        {
            // Only exactly 100 replaces the number with the finished mark. The bar takes a share,
            // so 45 becomes 0.45.
            field = value;
            ProgressText.Value = $"{value}%";
            ProgressText.SceneObject.SetActive(value != 100);
            LoadingSucObj.SetActive(value == 100);
            Progress.FreshValue(value / 100f);
            ProgressLook.SetImage(value == 100 ? 1 : 0);
        }
    }

    public void PlayAnim(Vector3 initialScale, Vector3 targetScale, float duration, AnimationCurve curve) =>
        Transform.TweenScale(targetScale, duration).From(initialScale).SetEase(curve);

    public void Init(BattlePlayerData data, BattleCreateInfo info, uint progress)
    {
        PlayerData = data;
        bool isLocal = data.UserId == info.HostPlayerId;
        // Camp colours need a camp from 1 to 4 and another player in it; a player alone in a camp
        // gets a player colour.
        bool hasCamps = info.PlayerList.Exists(other => other != data && other.CampId == data.CampId) && data.CampId is >= 1 and <= 4;
        // Player colours repeat after eight: ID 1 gives player.0, ID 8 gives player.7 and ID 9
        // player.0 again. Adding 8 before taking 1 away keeps ID 0 from falling below zero; it
        // gives player.7.
        Color color = Theme.Color(hasCamps ? $"camp.{data.CampId - 1}.color" : $"player.{(data.ID + PlayerColors - 1) % PlayerColors}");
        Border.Color = Dusk.Bottom = color;
        Dusk.Top = Color.Lerp(color, Theme.Color("ink"), 0.6f);
        NameText.Value = UIBattleHelper.Harmless(DollNames.Shown(data.UserName ?? ""));
        NameText.Color = isLocal ? Green : Theme.Color("text.main");
        You.SetActive(isLocal);
        Portrait.ShowPlayer(data);
        Avatar.Sprite = UIBattleHelper.GetAvatarPicture(data.ChessPlayerSkinId);
        CupData? rank = CupDataMgr.Instance.GetCupDataByScore(data.Mmr);
        RankIcon.Sprite = UIAtlasManager.Instance.LoadSprite(rank?.Icon2);
        // A score without a cup leaves the rank's name empty.
        RankText.Key = rank?.Name ?? "";
        ProgressValue = progress;
    }
}
