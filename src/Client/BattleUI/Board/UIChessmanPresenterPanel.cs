/*
 * Keeps a list of slots in step with the hand of whichever player is being watched. Initialize
 * builds the slots through CreateRows, which a subclass can replace, and Install registers the
 * panel as a monitor of the watched player. Locking a player stamps his ID on the slots, fills
 * them and subscribes to his hand changes; unlocking drops that subscription. ShowHand touches
 * only slots whose OwnId matches the player, so ownership must be set before filling.
 */
namespace Vexmoor.Client;

/// <summary>The bench: it makes the slots beside the board and fills them with the watched player's hand.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/UIChessmanPresenterPanel", true)]
public class UIChessmanPresenterPanel : PrefabSingleton<UIChessmanPresenterPanel>, ILockPlayerMonitor, IRenderLevelObject
{
    private readonly List<HeroCardElement> _slots = [];

    /// <summary>The star-up marks of the bench have been worked out again.</summary>
    public event Action? CanStarUpEvent;

    /// <summary>The watched player's slots, by hand position.</summary>
    public List<HeroCardElement> HandCards { get; } = [];

    protected static BattleModeConfigBase Rules => BattleStuff.BattleContext!.ModeCfgBase;

    public override void Initialize()
    {
        if (ScenePrefabsArea.HasInstance)
        {
            CreateRows(ScenePrefabsArea.Instance);
        }

        RenderLevelManager.Instance.AddRenderLevelObject(this);
    }

    public override void Uninitialize()
    {
        RenderLevelManager.Instance.RemoveRenderLevelObject(this);
        BattleStuff.RemoveMonitor(this);
        // Destroyed slots are passed over; the others are emptied before they go back to the pool.
        foreach (HeroCardElement slot in _slots.Where(slot => slot.IsAlive))
        {
            slot.ClearView();
            GameObjectPoolMgr.Recycle(slot.SceneObject);
        }
    }

    public void Install() => BattleStuff.AddMonitor(this);

    public void SetRenderLevel(RenderLevel level) => _slots.ForEach(static slot => slot.RefreshQuality());

    public virtual void OnLockPlayer(BattlePlayer player)
    {
        HandCards.ForEach(slot => slot.OwnId = player.ID);
        FreshCard(player);
        player.HandCardsChangeCallback += FreshCard;
    }

    public virtual void OnUnlockPlayer(BattlePlayer player) => player.HandCardsChangeCallback -= FreshCard;

    public void MarkStarUps(HashSet<ChessmanCardRes> kinds)
    {
        foreach (HeroCardElement slot in HandCards)
        {
            // The null test comes first, so an empty slot gets false without reading LockPlayer,
            // which must be set once a slot holds a card.
            slot.IsCanStarUp = slot.Data != null && BattleStuff.LockPlayer!.IsCanPresenter && kinds.Contains(slot.Data.Res);
        }

        if (HandCards.Exists(static slot => slot.Data != null))
        {
            Guarded.Call(CanStarUpEvent);
        }
    }

    /// <summary>Fills those of the player's slots that are in the list.</summary>
    protected static void ShowHand(BattlePlayer player, List<HeroCardElement> slots)
    {
        // Emptied first, so that a card that moves along the bench is seen to leave its old place.
        foreach (HeroCardElement slot in slots)
        {
            // A card moving from place 5 to place 2 would otherwise be in both slots for a moment,
            // because slot 2 is filled before slot 5 is reached.
            if (slot.OwnId == player.ID && slot.Data != player.GetHandCardByPos(slot.Index))
            {
                slot.ClearView();
            }
        }

        foreach (HeroCardElement slot in slots)
        {
            if (slot.OwnId == player.ID)
            {
                slot.FreshView(player.GetHandCardByPos(slot.Index));
            }
        }

        UIBattleInfoPanel.Instance?.IsChessmanInfoChange = true;
    }

    protected virtual void CreateRows(ScenePrefabsArea scene)
    {
        scene.CreateHandArea();
        HandCards.AddRange(CreateSlots(scene.HandObjs, EGridType.Hand, scene.HandObjs.Count));
    }

    protected List<HeroCardElement> CreateSlots(IReadOnlyList<Transform> places, EGridType type, int rowLength)
    {
        List<HeroCardElement> slots = [];
        foreach ((int index, Transform place) in places.Index())
        {
            HeroCardElement slot = UIBattleHelper.CreatHandCard(place)!;
            // The remainder turns the running index into a place within one row: with rows of 9,
            // index 11 becomes place 2. An empty list never reaches the division.
            slot.Install(index % rowLength, type);
            slots.Add(slot);
        }

        // Kept apart from the returned list, so cleanup and quality changes still reach each slot
        // after HandCards is cleared or regrouped.
        _slots.AddRange(slots);
        return slots;
    }

    private void FreshCard(BattlePlayer player) => ShowHand(player, HandCards);
}
