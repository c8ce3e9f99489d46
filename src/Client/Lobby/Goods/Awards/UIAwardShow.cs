namespace Vexmoor.Client;

/// <summary>The large preview of one item, shown as it looks in use: "Lobby/Goods/AwardShow".</summary>
[NeedsRect]
public sealed class UIAwardShow : Component, ILateUpdate
{
    private const float ReplayPauseSeconds = 0.5f, MostReplaySeconds = 2;
    private const float HitEffectScale = 1.6f, EmoteScale = 1.8f;
    private const int SampleStreak = 5;

    /// <summary>Stands in a star effect, which would otherwise end on an empty stage.</summary>
    private const string SamplePiece = "role/prefabs/h001:h001s2_q2";

    private static readonly Vector3 StarEffectPlace = new(0, -0.9f, 0);

    public UIGoodsItem uIGoodsItem = null!;
    public UIHeadBoxItem HeadBox = null!;
    public Text txtName = null!;
    public Text textDes = null!;
    public ModelView Figure = null!;
    public ModelView Effect = null!;
    public Image picSance = null!;
    public Transform point = null!;
    public SceneObject btnPlay = null!;
    public SceneObject ScenePreviews = null!;

    /// <summary>Seconds for one turn of a hit effect's orbit.</summary>
    public float RotTime = 4;

    public Vector3 RotAxis = new(0, 15, -5);
    public float RotRaidus = 1.25f;

    /// <summary>Of portraits, bubbles and banners.</summary>
    public float localScale = 1.35f;

    public GoodsData? curGoodsData { get; private set; }

    /// <summary>An item with the id and count of the one shown changes nothing.</summary>
    public void InitUI(GoodsData item)
    {
        if (curGoodsData?.ID == item.ID && curGoodsData.Count == item.Count)
        {
            return;
        }

        Clear();
        curGoodsData = item;
        txtName.Value = item.Name;
        txtName.Color = item.NameColor();
        textDes.Value = item.Des;
        switch (item.Type)
        {
            case ITEMTYPE.CHESS_PLAYER_SKIN:
                Stage(Figure, item.HighModelPath);
                break;
            case ITEMTYPE.SCENE:
                picSance.Sprite = item.GetSprite(eSpriteSizeType.Big);
                picSance.SceneObject.SetActive(true);
                ScenePreviews.SetActive(true);
                break;
            case ITEMTYPE.HEAD_PIC:
                ShowPortrait(item.ID, frame: 0);
                break;
            case ITEMTYPE.HEAD_PIC_FRAME:
                ShowPortrait(SelfPlayerInfo.Instance.PlayerInfo.headIconId, item.ID);
                break;
            case ITEMTYPE.CHESS_EFFECTS:
                Stage(Effect, item.HighModelPath);
                break;
            case ITEMTYPE.CHESS_COMBINE_EFFECT:
                Stage(Effect, item.ModelPath);
                break;
            case ITEMTYPE.EMOTION:
                ChatMgr.GetExpression(item.ModelRes)?.Instantiate(point).Transform.LocalScale = new Vector3(EmoteScale);
                break;
            case ITEMTYPE.CHAT_BUBBLE:
                ShowBubble(item);
                break;
            case ITEMTYPE.CHAT_DANMAKU:
                ChatMgr.GetDanmaku(item.ModelRes, "", Localization.GetText("GeneralSet_11"), point)?.Transform.LocalScale =
                    new Vector3(localScale);
                break;
            case ITEMTYPE.STREAK_WIN_TOOLTIP:
                Place("UI/Prefabs/Battle/WinToolTips/" + item.ModelRes)?.GetComponent<UIWinToolTips>()?.Init(
                    Localization.GetText("GeneralSet_12", SelfPlayerInfo.Instance.PlayerInfo.UserName), SampleStreak, 0, autoAdjust: true);
                break;
            default:
                uIGoodsItem.SceneObject.SetActive(true);
                uIGoodsItem.InitUI(item);
                uIGoodsItem.SetShowCount(item.Count > 0);
                break;
        }
    }

    public void OnClickPlay()
    {
        btnPlay.SetActive(false);
        float longest = 0;
        foreach (ParticleSystem system in Effect.Shown?.GetComponentsInChildren<ParticleSystem>() ?? [])
        {
            system.Play(withChildren: false);
            longest = MathF.Max(longest, system.StartDelay + system.StartLifetime);
        }

        CancelInvoke(BtnReset);
        Invoke(BtnReset, MathF.Min(longest + ReplayPauseSeconds, MostReplaySeconds));
    }

    public void OnPreviewHallClick() => UIHallScenePreview.OpenUI(curGoodsData?.ModelPath);

    public void OnPreviewBattleClick() => UIHallScenePreview.OpenUI(curGoodsData?.ModelRes);

    public void BtnReset() => btnPlay.SetActive(true);

    public void OnAttachClick() => Figure.Play("relax");

    public void LateUpdate()
    {
        if (curGoodsData?.Type == ITEMTYPE.CHESS_EFFECTS && Effect.Shown is { } effect)
        {
            Orbit(effect.Transform, Time.Real);
        }
    }

    public void Orbit(Transform effect, double seconds)
    {
        effect.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(RotAxis), (float)(seconds % RotTime / RotTime) * MathF.Tau);
        effect.LocalPosition = Vector3.Transform(new Vector3(-RotRaidus, 0, 0), effect.LocalRotation) - new Vector3(0, 0, 2 * RotRaidus);
    }

    protected override void OnCreate() => Effect.Staged += OnEffectStaged;

    private static void Stage(ModelView view, string key)
    {
        view.Show(key);
        view.SceneObject.SetActive(true);
    }

    private void OnEffectStaged(SceneObject effect)
    {
        if (curGoodsData?.Type != ITEMTYPE.CHESS_COMBINE_EFFECT)
        {
            effect.Transform.LocalScale = new Vector3(HitEffectScale);
            LateUpdate();
            return;
        }

        effect.Transform.LocalPosition = StarEffectPlace;
        SkinUtility.LoadAndInstantiate(SamplePiece, 0, effect.Transform)?.SetLayerRecursively(effect.Layer);
        OnClickPlay();
    }

    private SceneObject? Place(string key) => EngineResLoader.LoadAsset<Template>(key)?.Instantiate(point);

    private void ShowBubble(GoodsData item)
    {
        if (UIBubble.CreateFor(item.ID, point) is not { } bubble)
        {
            return;
        }

        bubble.Init(Localization.GetText("GeneralSet_6"), 0, UIBubble.ShowState.Left, UIBubble.SizeType.Large, 1, 0.9f);
        RectTransform body = bubble.CurItem!.Obj!.RectTransform;
        Layout.RebuildNow(body);
        bubble.Transform.LocalScale = new Vector3(localScale);
        bubble.Transform.LocalPosition = new Vector3(-body.Rect.Width * localScale / 2, 0, 0);
    }

    private void ShowPortrait(uint portrait, uint frame)
    {
        HeadBox.InitUI(portrait, frame);
        HeadBox.Transform.LocalScale = new Vector3(localScale);
        HeadBox.SceneObject.SetActive(true);
    }

    private void Clear()
    {
        CancelInvoke(BtnReset);
        btnPlay.SetActive(false);
        ScenePreviews.SetActive(false);
        foreach (Component display in (Component[])[uIGoodsItem, HeadBox, Figure, Effect, picSance])
        {
            display.SceneObject.SetActive(false);
        }

        while (point.ChildCount > 0)
        {
            point.GetChild(0).SceneObject.DestroyNow();
        }
    }
}
