/*
 * Previews one item at a time on a shared set of displays. InitUI clears the set, then switches on
 * what the item's type needs: a model, a picture, a portrait card, or the avatar with something
 * placed at point. Effects arrive through the Staged event of their view, where OnEffectStaged
 * scales them and, for a combine effect, starts play. LateUpdate keeps the set fitted to its room
 * and moves a hit effect along its orbit. curGoodsData steers all of this, so it is set before
 * anything is staged.
 */
namespace Vexmoor.Client;

/// <summary>The large preview of one item, shown as it looks in use: "Lobby/Goods/AwardShow".</summary>
[NeedsRect]
public sealed class UIAwardShow : Component, ILateUpdate
{
    private const float ReplayPauseSeconds = 0.5f, MostReplaySeconds = 2;
    private const float HitEffectScale = 1.7f, StarEffectScale = 1.3f, EmoteScale = 1.3f, BannerScale = 1.25f;
    private const float MostSetScale = 1.3f;
    private const int SampleStreak = 5;

    /// <summary>Stands in a star effect, which would otherwise end on an empty stage.</summary>
    private const string SamplePiece = "role/prefabs/h001:h001s2_q2";

    private static readonly Vector3 StarEffectPlace = new(0, -1.2f, 0);
    private static readonly Vector2 Overhead = new(0, 128), BesideTheHead = new(74, 112), BelowThePicture = new(0, -112);

    /// <summary>The podium and all on it, which is scaled to fill <see cref="Room"/>.</summary>
    public RectTransform Set = null!;

    public RectTransform Room = null!;
    public Image Glow = null!;
    public SceneObject Podium = null!;
    public Image Picture = null!;
    public Text txtCount = null!;

    /// <summary>The player's avatar, who says what is for the chat and takes the <see cref="Blow"/> of a hit effect.</summary>
    public Image Traveller = null!;

    public Image Blow = null!;

    /// <summary>Portrait, frame and name, as others see them.</summary>
    public RectTransform Card = null!;

    public Text txtPlayer = null!;
    public UIHeadBoxItem HeadBox = null!;
    public Text txtName = null!;
    public Text textDes = null!;
    public ModelView Figure = null!;
    public ModelView Effect = null!;
    public Image picSance = null!;
    public RectTransform point = null!;
    public SceneObject btnPlay = null!;
    public SceneObject ScenePreviews = null!;

    /// <summary>Seconds for one turn of a hit effect's orbit.</summary>
    public float RotTime = 4;

    public Vector3 RotAxis = new(0, 15, -5);
    public float RotRaidus = 1.25f;

    /// <summary>Of bubbles.</summary>
    public float localScale = 1.35f;

    public GoodsData? curGoodsData { get; private set; }

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    /// <summary>An item with the id and count of the one shown changes nothing.</summary>
    public void InitUI(GoodsData item)
    {
        // Before the first item curGoodsData is null, which equals no id, so the first call goes
        // on.
        if (curGoodsData?.ID == item.ID && curGoodsData.Count == item.Count)
        {
            return;
        }

        // The cases below only switch displays on, so the previous item's must be off first.
        Clear();
        curGoodsData = item;
        txtName.Value = item.Name;
        txtName.Color = item.NameColor();
        textDes.Value = item.Des;
        Glow.Color = item.GlowColor();
        Podium.SetActive(item.Type != ITEMTYPE.SCENE);
        switch (item.Type)
        {
            case ITEMTYPE.CHESS_PLAYER_SKIN:
                Stage(Figure, item.HighModelPath);
                break;
            case ITEMTYPE.SCENE:
                Show(picSance, item.GetSprite(eSpriteSizeType.Big));
                ScenePreviews.SetActive(true);
                break;
            case ITEMTYPE.HEAD_PIC:
                ShowPortrait(item.ID, frame: 0);
                break;
            case ITEMTYPE.HEAD_PIC_FRAME:
                // A frame is shown around the player's own portrait, whereas a portrait above is
                // shown with frame 0.
                ShowPortrait(Player.headIconId, item.ID);
                break;
            case ITEMTYPE.CHESS_EFFECTS:
                ShowTraveller();
                Show(Blow, item.GetSprite());
                // The item must already be in curGoodsData here, since OnEffectStaged chooses
                // scale and place by its type.
                Stage(Effect, item.HighModelPath);
                break;
            case ITEMTYPE.CHESS_COMBINE_EFFECT:
                Stage(Effect, item.ModelPath);
                break;
            case ITEMTYPE.EMOTION:
                ShowTraveller();
                point.AnchoredPosition = BesideTheHead;
                ChatMgr.GetExpression(item.ModelRes)?.Instantiate(point).Transform.LocalScale = new Vector3(EmoteScale);
                break;
            case ITEMTYPE.CHAT_BUBBLE:
                ShowTraveller();
                ShowBubble(item);
                break;
            case ITEMTYPE.CHAT_DANMAKU:
                ShowTraveller();
                // With the default values the banner's scale is 1.35 * 1.25 = 1.6875.
                ChatMgr.GetDanmaku(item.ModelRes, "", Localization.GetText("GeneralSet_11"), point)?.Transform.LocalScale =
                    new Vector3(localScale * BannerScale);
                break;
            case ITEMTYPE.STREAK_WIN_TOOLTIP:
                // A count of 0 leaves the number blank.
                ShowPicture(item, count: 0);
                point.AnchoredPosition = BelowThePicture;
                Place(UIWinToolTips.Folder + item.ModelRes)?.GetComponent<UIWinToolTips>()?.Init(
                    Localization.GetText("GeneralSet_12", Player.UserName), SampleStreak, 0, autoAdjust: true);
                break;
            default:
                ShowPicture(item, item.Count);
                break;
        }
    }

    /// <summary>
    /// Replays the effect and hides the button until BtnReset brings it back.
    /// </summary>
    public void OnClickPlay()
    {
        btnPlay.SetActive(false);
        float longest = 0;
        foreach (ParticleSystem system in Effect.Shown?.GetComponentsInChildren<ParticleSystem>() ?? [])
        {
            // The loop already visits nested systems, so each is started by itself and not again
            // through its parent.
            system.Play(withChildren: false);
            longest = MathF.Max(longest, system.StartDelay + system.StartLifetime);
        }

        // A reset still pending from an earlier play would bring the button back too soon.
        CancelInvoke(BtnReset);
        // A longest system of 1.2 seconds gives 1.7, one of 3 seconds is capped at 2, and an
        // effect without particles gives 0.5.
        Invoke(BtnReset, MathF.Min(longest + ReplayPauseSeconds, MostReplaySeconds));
    }

    public void OnPreviewHallClick() => UIHallScenePreview.OpenUI(curGoodsData?.ModelPath);

    public void OnPreviewBattleClick() => UIHallScenePreview.OpenUI(curGoodsData?.ModelRes);

    public void BtnReset() => btnPlay.SetActive(true);

    public void OnAttachClick() => Figure.Play("relax");

    public void LateUpdate()
    {
        // The smaller ratio wins, so that the set fits both ways. A room of 600 by 400 and a set
        // of 500 by 500 give 1.2 and 0.8, hence 0.8; a room of 1000 by 1000 gives 2, which is cut
        // to 1.3.
        Vector2 fit = Room.Rect.Size / Set.Rect.Size;
        var scale = new Vector3(Math.Clamp(MathF.Min(fit.X, fit.Y), 0, MostSetScale));
        // Written only on a change, as this runs every frame.
        if (Set.LocalScale != scale)
        {
            Set.LocalScale = scale;
        }

        if (curGoodsData?.Type == ITEMTYPE.CHESS_EFFECTS && Effect.Shown is { } effect)
        {
            Orbit(effect.Transform, Time.Real);
        }
    }

    /// <summary>
    /// Places the effect by time alone, without stored state. With RotTime 4, second 5 gives 5 % 4
    /// / 4 = 0.25, a quarter turn. RotTime must not be 0, and RotAxis needs a length, though its
    /// size does not matter.
    /// </summary>
    public void Orbit(Transform effect, double seconds)
    {
        effect.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(RotAxis), (float)(seconds % RotTime / RotTime) * MathF.Tau);
        // The start point lies RotRaidus to the left and is turned about the axis; the circle's
        // centre is then moved by twice the radius along negative z, 2.5 by default.
        effect.LocalPosition = Vector3.Transform(new Vector3(-RotRaidus, 0, 0), effect.LocalRotation) - new Vector3(0, 0, 2 * RotRaidus);
    }

    protected override void OnCreate() => Effect.Staged += OnEffectStaged;

    private static void Stage(ModelView view, string key)
    {
        view.Show(key);
        view.SceneObject.SetActive(true);
    }

    private static void Show(Image image, Sprite? sprite)
    {
        image.Sprite = sprite;
        image.SceneObject.SetActive(true);
    }

    private void ShowTraveller() => Show(Traveller, GoodsData.GetGoodsSprite(Player.ChessPlayerSkin, ITEMTYPE.CHESS_PLAYER_SKIN));

    private void ShowPicture(GoodsData item, int count)
    {
        Show(Picture, item.GetSprite());
        // A single item shows no number.
        txtCount.Value = count > 1 ? Localization.GetText("Bag_Times", NumberText.Of(count)) : "";
    }

    private void OnEffectStaged(SceneObject effect)
    {
        if (curGoodsData?.Type != ITEMTYPE.CHESS_COMBINE_EFFECT)
        {
            effect.Transform.LocalScale = new Vector3(HitEffectScale);
            // Sizes the set and places the effect on its orbit now instead of waiting for the next
            // frame.
            LateUpdate();
            return;
        }

        effect.Transform.LocalPosition = StarEffectPlace;
        effect.Transform.LocalScale = new Vector3(StarEffectScale);
        // As a child of the effect, the sample piece shares its place and scale, and it takes over
        // the effect's layer.
        SkinUtility.LoadAndInstantiate(SamplePiece, 0, effect.Transform)?.SetLayerRecursively(effect.Layer);
        // Played only after the sample piece has been added.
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
        // The bubble's width follows from its text, so it must be laid out before the width is
        // read below.
        Layout.RebuildNow(body);
        bubble.Transform.LocalScale = new Vector3(localScale);
        // Moves the bubble left by half its scaled width: a body 200 wide gives -200 * 1.35 / 2 =
        // -135.
        bubble.Transform.LocalPosition = new Vector3(-body.Rect.Width * localScale / 2, 0, 0);
    }

    private void ShowPortrait(uint portrait, uint frame)
    {
        HeadBox.InitUI(portrait, frame);
        txtPlayer.Value = Player.UserName;
        Card.SceneObject.SetActive(true);
    }

    private void Clear()
    {
        // Otherwise a reset from the previous effect could show the play button beside an item
        // that has nothing to play.
        CancelInvoke(BtnReset);
        btnPlay.SetActive(false);
        ScenePreviews.SetActive(false);
        // Emotes and streak tooltips move this point, so each item starts again from the usual
        // place.
        point.AnchoredPosition = Overhead;
        foreach (Component display in (Component[])[Picture, Traveller, Blow, Card, Figure, Effect, picSance])
        {
            display.SceneObject.SetActive(false);
        }

        // This loop ends only because DestroyNow takes the child away at once; a delayed removal
        // would leave ChildCount unchanged.
        while (point.ChildCount > 0)
        {
            point.GetChild(0).SceneObject.DestroyNow();
        }
    }
}
