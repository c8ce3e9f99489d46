/*
 * Describes one card or fighter in a tip that the switch control opens and closes. Initialize
 * registers the callbacks; OnOpen stores the view and fills the parts from it, and OnClose clears
 * it, so a null CardShowData is what marks the tip as closed. While it is open, LateUpdate keeps
 * the figures, the cooling of equipment and the buttons current. OwnCard alone decides whether the
 * watched player may part with the card, and the sell area, the give button and the give command
 * all rest on it.
 */
using static Vexmoor.Simulation.CommandMoveChessman;

namespace Vexmoor.Client;

/// <summary>The tip of a piece, in the place of the players' list. It follows a fight, and opens the sell area.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/BattleHeroTipElement", true)]
public sealed class BattleHeroTipElement : PrefabSingleton<BattleHeroTipElement>, ILateUpdate
{
    public RectTransform Window = null!;
    public PieceHead Head = null!;
    public UIChessmanTotemElement TotemElement = null!;
    public RectTransform EquipGridPoint = null!;
    public RectTransform SellAreaPoint = null!;
    public UITextValueElement DesWindow = null!;
    public SceneObject Button_AttributeAction = null!;
    public SceneObject Button_Skill = null!;
    public SceneObject TeamButtons = null!;
    public ButtonView Button_Give = null!;
    public SceneObject Button_AskFor = null!;
    public UIGuideTipConfig GuideTip_Give = null!;
    public SceneObject Image_ComposeTip = null!;
    public SceneObject FX_Action = null!;

    private ViewList<UIEquipElement> _equipList = null!;
    /// <summary>
    /// Set when a view opens with an entity and dropped when that is no longer alive, so that the
    /// selection effect is taken off once and not each frame.
    /// </summary>
    private bool _hasEntity;

    /// <summary>None while it is closed.</summary>
    public CardShowView? CardShowData { get; private set; }

    public bool IsOpen => CardShowData != null;

    /// <summary>The pointer is over the open tip.</summary>
    public bool IsEnterArea => IsOpen && Window.IsTouched();

    private static UIBattleVexmoorPresenter Board => UIBattleVexmoorPresenter.Instance;

    private static BattleModeConfigBase Rules => BattleStuff.BattleContext!.ModeCfgBase;

    /// <summary>The shown card, if the watched player owns it and may part with it now.</summary>
    private ChessmanCardData? OwnCard => CardShowData is { IsHero: true, CardData: { IsOffered: false, Tag: ChessmanCardTag.None } card }
        && UIBattleHelper.MayOperate && card.OwnerId == BattleStuff.LockPlayer!.ID
        && (card.State != ChessmanCardState.InBattle || Board.CanOperationChessman)
            ? card
            : null;

    public override void Initialize()
    {
        _equipList = new ViewList<UIEquipElement>(() => UIEquipElement.Create(EquipGridPoint)!);
        UISwitchViewControl.Register(new SwitchViewData
        {
            GroupId = BattleSwitchConfig.LeftTipArea,
            Obj = SceneObject,
            OpenCallback = OnOpen,
            CloseCallback = OnClose,
        });
        // The card is looked up at the time of the press, so this one registration serves whatever
        // the tip shows.
        UIBattleHelper.ShowTipWhilePressed(Button_Skill, BubbleTipType.Skill, () => CardShowData);
        InputListenerManager.RegisterInputEvent(Button_AttributeAction, new InputCallback
        {
            PressCallBack = OpenDesWindow,
            CancelCallBack = _ => CloseDesWindow(),
        });
    }

    public override void Uninitialize()
    {
        UISwitchViewControl.Unregister(SceneObject);
        InputListenerManager.UnInputRegister(Button_Skill);
        InputListenerManager.UnInputRegister(Button_AttributeAction);
        // Also releases the input of the signs, which FreshView registered one by one.
        TotemElement.ClearView();
    }

    public void Hide()
    {
        if (IsOpen)
        {
            // Goes through the switch control, where OnClose is registered, and does not call it
            // directly.
            UISwitchViewControl.Instance?.CloseView(SceneObject);
        }
    }

    /// <summary>A piece that a player has shows its free places too.</summary>
    public void FreshEquip()
    {
        if (CardShowData is not { } view)
        {
            return;
        }

        List<EquipmentData> worn = view.CardData?.EquipmentList ?? [];
        bool showsFree = view is { IsHero: true, CardData.State: not ChessmanCardState.InShop } && Rules.IsDropEquipment;
        // With 1 item worn and room for 3, three plates appear and two stay empty. The larger
        // number is taken so that worn items beyond the limit would still be shown.
        _equipList.Show(showsFree ? Math.Max(worn.Count, Rules.ChessmanMaxEquipmentCnt) : worn.Count);
        for (int i = 0; i < _equipList.Count; i++)
        {
            _equipList[i].FreshView(i < worn.Count ? new EquipSource(worn[i], EquipSource.State.InChessman, view.CardData) : null);
        }
    }

    public void PlayerActionEffect() => FX_Action.Restart();

    public void OpenDesWindow()
    {
        // The window has to be active first, because FreshDetails returns at once for a hidden
        // one.
        DesWindow.SceneObject.SetActive(true);
        FreshDetails();
    }

    public void CloseDesWindow() => DesWindow.SceneObject.SetActive(false);

    public void OnGiveChessman()
    {
        if (OwnCard is not { } card)
        {
            return;
        }

        if (!BattleStuff.LockPlayer!.CanGiveChessman)
        {
            UIBattleHelper.ShowErrorPopTips("UIBattle_TeamError_01");
        }
        else if (card.EquipmentList.Count == 0)
        {
            SendGiveCommand();
        }
        else
        {
            // A piece that wears equipment is given only after a confirmation, while a bare one
            // goes at once. The callback must be in the data before the popup opens with it.
            GuideTip_Give.GuideData.ConfirmCallback = SendGiveCommand;
            UISecondaryPopupView.OpenView(GuideTip_Give.GuideData);
        }
    }

    /// <summary>
    /// Moves no card: it sends a chat wish about the piece in the host player's name. The card need
    /// not belong to the watched player.
    /// </summary>
    public void OnAskForChessman()
    {
        if (CardShowData?.CardData is { } card)
        {
            List<BattleChatCampInfo> wish = CampText.AboutPiece(Localization.GetText("UIBattle_TeamPvp_04"), card.Res);
            BattleState.Instance.ReqPvPCampChat(BattleStuff.HostPlayer!.ID, wish, isInitiativeRequest: true);
            Board.SetChessmanInfoActive(false, null);
        }
    }

    public void LateUpdate()
    {
        if (CardShowData is not { } view)
        {
            return;
        }

        // The pattern also fails for an entity that has become null, so a piece that is gone
        // counts as fallen.
        if (_hasEntity && view.CardEntity is not { Unit.IsAlive: true })
        {
            _hasEntity = false;
            Board.SetSelectBattleCardEffect(false, null, isMultiple: false);
        }

        // A piece that has fallen is still described by its card.
        if (!view.IsHero && view.Fighter == null)
        {
            // Without a card behind it, a lost fighter leaves nothing to describe, so the rest of
            // the frame is skipped.
            Board.SetChessmanInfoActive(false, null);
            return;
        }

        // The details are written again only when the head reports a change.
        if (Head.FreshAttribute(view, glides: true))
        {
            FreshDetails();
        }

        for (int i = 0; i < _equipList.Count; i++)
        {
            // Outside a fight, and for an empty plate, the cooling is given null.
            _equipList[i].Cooling.Show(view.Fighter is { } fighter ? _equipList[i].EquipSrc?.Data.GetMainSkillFromEntity(fighter) : null);
        }

        FreshOwnerParts();
    }

    private void OnOpen(object? data)
    {
        // Data of any other type is ignored, and CardShowData stays as it was.
        if (data is not CardShowView view)
        {
            return;
        }

        // Stored before the rest, since OwnCard, FreshEquip and FreshOwnerParts all read it.
        CardShowData = view;
        _hasEntity = view.CardEntity != null;
        Window.SceneObject.Restart();
        Head.Show(view);
        TotemElement.SceneObject.SetActive(view.IsHero);
        if (view.IsHero)
        {
            TotemElement.FreshView(view.CardData!, isCanClick: true);
        }

        FreshEquip();
        // Called here without a check because FreshOwnerParts acts only when the area has to open
        // or close. Going from one own card straight to another would otherwise leave the area
        // with the first card.
        UIBattleSellArea.Instance.SetSellAreaActive(OwnCard != null, OwnCard);
        FreshOwnerParts();
        Layout.RebuildNow(Window);
        UIEquipComposeTreePanel.Instance.OnPieceShown(view.CardData);
    }

    private void OnClose()
    {
        // Cleared first, so that OwnCard is already null for whatever the calls below set off.
        CardShowData = null;
        CloseDesWindow();
        FX_Action.SetActive(false);
        Window.SceneObject.SetActive(false);
        // The null checks here let the tip close even when the other panels no longer exist.
        UIEquipComposeTreePanel.Instance?.SetComposeInChessmanButtonActive(false);
        UIBattleSellArea.Instance?.SetSellAreaActive(false, null);
        Board?.OnTipClosed();
    }

    // Each frame, as a board opens and closes under an open tip.
    private void FreshOwnerParts()
    {
        ChessmanCardData? card = OwnCard;
        // Acts only on a difference, so the area is not set again each frame, and waits while a
        // sale is being shown.
        if (UIBattleSellArea.Instance.IsOpenSellArea != (card != null) && !UIBattleSellArea.Instance.IsShowingSale)
        {
            UIBattleSellArea.Instance.SetSellAreaActive(card != null, card);
        }

        bool gives = card != null && Rules.TeamModelFuntion.IsGivpChess && BattleStuff.LockPlayer!.Teammate != null;
        Button_Give.SceneObject.SetActive(gives);
        // The button stays visible but cannot be pressed while the player may not give a piece.
        Button_Give.Interactable = gives && BattleStuff.LockPlayer!.CanGiveChessman;
        // Asking depends on the host player's teammate, not on the watched player's. A view
        // without a card fails the pattern, as does a card in the shop or the mailbox.
        bool asks = BattleStuff.HostPlayer?.Teammate != null
            && CardShowData is { IsHero: true, CardData.State: not (ChessmanCardState.InShop or ChessmanCardState.InMailBox) };
        Button_AskFor.SetActive(asks);
        TeamButtons.SetActive(gives || asks);
    }

    private void FreshDetails()
    {
        // A hidden window is skipped; OpenDesWindow fills it when it appears.
        if (!DesWindow.SceneObject.ActiveSelf || CardShowData is not { Figures: var figures } view)
        {
            return;
        }

        // Attack without a spread is shown as one number, and otherwise as the lowest and the
        // highest.
        DesWindow.SetValue(
            view.ChessmanLocation(),
            figures.AttackSpread == 0
                ? Localization.GetText("UIBattle_Attack", figures.GetCurAtk())
                : Localization.GetText("UIBattle_Attribute_01", figures.GetMinAtk(), figures.GetMaxAtk()),
            Localization.GetText("UIBattle_Attribute_02", figures.GetCurAtkSpeed()),
            Localization.GetText("UIBattle_Attribute_03", figures.GetCurAtkDistance()),
            Localization.GetText("UIBattle_Attribute_04", figures.GetCurHpRecover()),
            Localization.GetText("UIBattle_Attribute_05", figures.GetCurArmor(), figures.GetCurArmorRatio()),
            Localization.GetText("UIBattle_Attribute_06", figures.GetCurMagicArmor()),
            Localization.GetText("UIBattle_Attribute_07", view.ToPlayerDamage));
    }

    private void SendGiveCommand()
    {
        // Looked up again, because a confirmation may come after the card has ceased to be one
        // that the player can give. In that case nothing is sent, but the call below is still
        // made.
        if (OwnCard is { } card)
        {
            // The kind of move follows the card's place: BattleGive from the board, HandGive from
            // anywhere else.
            var gift = new CardMove(card.State == ChessmanCardState.InBattle ? EMoveType.BattleGive : EMoveType.HandGive);
            UIBattleHelper.SendCommand(gift.ToCommand(card), null, repeatable: false);
        }

        Board.SetChessmanInfoActive(false, null);
    }
}
