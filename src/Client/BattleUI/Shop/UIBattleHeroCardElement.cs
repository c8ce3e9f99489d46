/*
 * Binds one piece card to pooled visuals, and everything shown follows from the card held at the
 * moment. FreshView clears the old card before it fills in a new one; ShowFigureOnly does the same
 * and then strips all but the figure. The drag and star-up setters share a single loop animation,
 * which is applied again whenever a figure is staged. Marks are recomputed from the two ownership
 * flags, while the price colour follows the player's gold in LateUpdate. Recycle clears the card
 * before returning the object to the pool.
 */
using static Vexmoor.Simulation.CommandMoveChessman;

namespace Vexmoor.Client;

/// <summary>A card of the shop or the mailbox with its living figure; or the figure alone, on the pointer and in the sell area.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UIBattleHeroCardElement", true)]
public sealed class UIBattleHeroCardElement : PrefabInstance<UIBattleHeroCardElement>, ILateUpdate
{
    /// <summary>Takes the touches.</summary>
    public Image Trigger = null!;

    public Motion Appearance = null!;
    public SceneObject Bought = null!;
    public Image Ground = null!;
    public Image Pennant = null!;
    public ModelView Figure = null!;

    /// <summary>All that lies over the figure: name, price, synergies and marks.</summary>
    public SceneObject FixedAreaPoint = null!;

    public UIChessmanTotemElement TotemShopPoint = null!;
    public Text Text_Name = null!;
    public Text Text_Gold = null!;
    public StarRow Stars = null!;
    public SceneObject CanStarFxPoint = null!;
    public SceneObject Fx_ExitCard = null!;
    public SceneObject Fx_Equip = null!;
    public SceneObject Button_Detail = null!;
    public Button Button_Back = null!;

    /// <summary>
    /// The one loop in force, empty for none. Dragging and star-up both write it, so the later
    /// setter replaces the loop of the earlier.
    /// </summary>
    private string _loopAnim = "";

    public ChessmanCardData? Data { get; private set; }

    /// <summary>The figure dangles.</summary>
    [Runtime]
    public bool IsDrag
    {
        get;
        set => PlayLoopAnim(BattleConfig.Instance.ChessmanAnimCfg.CatchAnimName, field = value);
    }

    /// <summary>With what the stall offers, the player could make a star of it. Never true for a guest.</summary>
    [Runtime]
    public bool IsCanStarUp
    {
        get;
        set
        {
            // The field is stored first because FreshMarks reads it.
            field = value && UIBattleHelper.MayOperate;
            PlayLoopAnim(BattleConfig.Instance.ChessmanAnimCfg.ExciteAnimName, field);
            FreshMarks();
        }
    }

    /// <summary>The player has this piece already, with any number of stars. Never true for a guest.</summary>
    public bool IsExitSameCard { get; private set; }

    /// <summary>
    /// A mailbox card shows what it sells for, any other what it costs. Needs a card, so callers
    /// check Data or have just set it.
    /// </summary>
    private int Price => Data!.State == ChessmanCardState.InMailBox ? Data.Res.SellPrice : Data.Res.BuyPrice;

    /// <summary>
    /// Looked up at each use because the figure changes with the card; null while none is shown.
    /// </summary>
    private Animator? ModelAnim => Figure.Shown?.GetComponent<Animator>();

    public void FreshView(ChessmanCardData? data)
    {
        // The same card again changes nothing, marks included; a redraw needs ClearView first.
        if (data == Data)
        {
            return;
        }

        ClearView();
        if (data?.Res is not { } card)
        {
            return;
        }

        // Set after ClearView, which would drop it, and before Price and FreshMarks, which read
        // it.
        Data = data;
        Bought.SetActive(false);
        SetModelTipInfoActive(true);
        Figure.ShowPiece(card.EntityResId);
        Figure.Transform.LocalScale = new Vector3(BattleConfig.Instance.ShopActorScale);
        Ground.Sprite = QualityLook.Card((int)card.Quality);
        Pennant.Sprite = QualityLook.Pennant((int)card.Quality);
        Text_Name.Value = card.Name;
        Text_Name.Color = UIBattleHelper.GetChessmanQualityColor(card.Quality);
        Text_Gold.Value = Price.ToCachedString();
        TotemShopPoint.FreshView(data, isCanClick: false);
        Button_Back.SceneObject.SetActive(data.State == ChessmanCardState.InMailBox);
        Button_Detail.SetActive(data.State != ChessmanCardState.InMailBox);
        FreshMarks();
    }

    public void ShowFigureOnly(ChessmanCardData data)
    {
        // Comes first, since for a new card it sets the shop scale and turns the card's parts on,
        // which the next lines override.
        FreshView(data);
        Figure.Transform.LocalScale = Vector3.One;
        SetModelTipInfoActive(false);
        Appearance.Play = "release";
    }

    public void ClearView()
    {
        // Notes where the figure stood while Data and the figure still exist. A dragged or hidden
        // card leaves no such place.
        if (Data != null && !IsDrag && SceneObject.ActiveInHierarchy)
        {
            BattleStuff.BattleStage?.FormerPlaces.Note(Data, UIBattleEffectRoot.ToGround(Figure.RectTransform.Middle));
        }

        Data = null;
        // Runs before the figure is removed, so that the loop flag is still switched off on its
        // animator.
        IsExitSameCard = IsCanStarUp = IsDrag = false;
        Figure.Show(null);
        SetModelActive(true);
        SetModelTipInfoActive(false);
        Bought.SetActive(true);
    }

    public void Recycle()
    {
        ClearView();
        GameObjectPoolMgr.Recycle(SceneObject);
    }

    /// <summary>The figure keeps its stage, so this is free at any time.</summary>
    public void SetModelActive(bool active) => Figure.Alpha = active ? 1 : 0;

    public void FreshSameCardCountTip()
    {
        // MayOperate holds only with a watched player, hence the unchecked LockPlayer. Cards that
        // a teammate lends do not count as owned.
        IsExitSameCard = Data != null && UIBattleHelper.MayOperate
            && UIBattleHelper.GetOwnCards(BattleStuff.LockPlayer!).Exists(owned => owned.Res.CardResId == Data.Res.CardResId);
        FreshMarks();
    }

    /// <summary>The card rises into its place and the figure springs up.</summary>
    public void PlayAppearEffects()
    {
        if (Data != null)
        {
            Appearance.Play = "shopCard";
            PlayAnim(BattleConfig.Instance.ChessmanAnimCfg.BornAnimName);
        }
    }

    public void PlayEquipTip() => Fx_Equip.Restart();

    public void PlayAnim(string animName)
    {
        if (ModelAnim is { } animator && animator.HasState(animName))
        {
            animator.Play(animName);
        }
    }

    public void PlayLoopAnim(string animName, bool active)
    {
        // The old flag must go off before its name is overwritten, or the figure would keep both
        // loops.
        SetLoopFlag(false);
        _loopAnim = active ? animName : "";
        SetLoopFlag(true);
    }

    public void OnChessmanBack()
    {
        if (!UIBattleHelper.MayOperate || Data is not { State: ChessmanCardState.InMailBox } card)
        {
            return;
        }

        UIBattleHelper.SendCommand(new CardMove(EMoveType.ChessmanBack).ToCommand(card), static result =>
        {
            // Other results, success included, pass here without a message.
            if (result == CommandExecResult.TargetInvalid)
            {
                UIBattleHelper.ShowErrorPopTips("UIBattle_TeamError_02");
            }
        }, repeatable: false);
    }

    public void LateUpdate()
    {
        // Checked each frame because gold changes without a new FreshView. At price 3, 2 gold
        // gives the warning colour and 3 gold the normal one.
        if (Data is { IsOffered: true } && BattleStuff.LockPlayer is { } player)
        {
            Text_Gold.Color = Theme.Color(Price > player.Gold ? "ember.700" : "text.onPaper");
        }
    }

    protected override void OnAwake()
    {
        // A closed shop has no figures; each one that it stages again takes up its loop.
        Figure.Staged += _ => SetLoopFlag(true);
        InputListenerManager.RegisterInputEvent(Button_Detail, new InputCallback
        {
            PressCallBack = () => BattleHeroTipShopElement.Instance.FreshView(new CardShowView(Data)),
            CancelCallBack = static _ => BattleHeroTipShopElement.Instance?.CloseView(),
        });
    }

    protected override void OnDestroy() => InputListenerManager.UnInputRegister(Button_Detail);

    private void SetModelTipInfoActive(bool active)
    {
        Ground.SceneObject.SetActive(active);
        FixedAreaPoint.SetActive(active);
        // Without its card parts the figure takes no touches through the trigger.
        Trigger.RaycastTarget = active;
    }

    private void SetLoopFlag(bool value)
    {
        // Does nothing without a figure or when its animator lacks that parameter; the Staged
        // handler sets the flag again later.
        if (ModelAnim is { } animator && animator.HasParameter(_loopAnim))
        {
            animator.SetBool(_loopAnim, value);
        }
    }

    // The last copy shows the stars that it leads to.
    private void FreshMarks()
    {
        int stars = Data?.Res.Stars ?? 0;
        CanStarFxPoint.SetActive(IsCanStarUp);
        // The star-up mark takes precedence, so the two effects never show together.
        Fx_ExitCard.SetActive(IsExitSameCard && !IsCanStarUp);
        // A one-star card shows 2 as the last copy and otherwise 0, as a single star is not drawn;
        // a two-star card shows 3 or 2.
        Stars.Count = IsCanStarUp && UIBattleHelper.IsLastCopy(Data!.Res) ? stars + 1 : stars > 1 ? stars : 0;
    }
}
