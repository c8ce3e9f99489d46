/*
 * Shows one card as a figure on its slot and keeps the slot's marks in step with it. FreshView
 * clears the old card, builds the figure through FreshModelView and, when FormerPlaces knows where
 * the card was seen, starts a glide that Update carries on until it is over. ClearView notes the
 * figure's place there in turn, so another slot can take up the card from it. The star flags drive
 * a looping animation and a mark, while Update polls for the hint of an empty share place.
 */
namespace Vexmoor.Client;

public enum EGridType
{
    Hand,
    Share,
}

/// <summary>One touchable place of the hand row or of a team's share row, with the piece that stands there.</summary>
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/HeroCardElement", true)]
public sealed class HeroCardElement : PrefabInstance<HeroCardElement>, IUpdate
{
    private const string PlainHint = "Effect/Prefabs/Common:Common_Scene_fagnzhi";
    private const string StrongHint = "Effect/Prefabs/Common:Common_Scene_fagnzhi_qiang";

    public SceneObject Fx_CanStar = null!;
    public BoxCollider Collider = null!;

    private FigureGlide _glide;
    /// <summary>
    /// The animator flag that is switched on now, or null; remembered so that the next call can
    /// switch it off.
    /// </summary>
    private string? _loopAnim;
    /// <summary>
    /// The key chosen last, kept even if its allocation gave nothing, so Update does not try the
    /// same key again every frame.
    /// </summary>
    private string? _hintKey;
    private SceneObject? _hint;

    public ChessmanCardData? Data { get; private set; }

    public SceneObject? Model { get; private set; }

    public Animator? ModelAnim { get; private set; }

    public EGridType GridType { get; private set; }

    public int Index { get; private set; }

    /// <summary>The player whose place it is.</summary>
    [Runtime]
    public uint OwnId { get; set; }

    /// <summary>Refused while the watched player is not this client's to operate.</summary>
    [Runtime]
    public bool IsCanStarUp
    {
        get;
        set
        {
            // Only switching on can be refused; false must pass, because ClearView relies on it to
            // reset the slot.
            if (value && !UIBattleHelper.MayOperate)
            {
                return;
            }

            field = value;
            PlayLoopAnim(BattleConfig.Instance.ChessmanAnimCfg.ExciteAnimName, field);
            RefreshStarMark();
        }
    }

    /// <summary>While a dragged card could give a star to some pieces, the drag marks those, and this slot's own mark is hidden.</summary>
    [Runtime]
    public bool IsCanStarUpBySkillEffect
    {
        get;
        set
        {
            if (value && !UIBattleHelper.MayOperate)
            {
                return;
            }

            field = value;
            RefreshStarMark();
        }
    }

    /// <summary>The widget that stands over its card.</summary>
    public UIChessmanMountElement? MountView => UIChessmanInfoShowPresenter.Instance?.GetMountView(Data);

    public void Install(int index, EGridType type)
    {
        Index = index;
        GridType = type;
        // The hand collider reaches from Z -0.5 to 1, the share collider from -0.5 to 0.5; both
        // are flat in Y.
        Collider.Center = type == EGridType.Hand ? new Vector3(0, 0, 0.25f) : Vector3.Zero;
        Collider.Size = type == EGridType.Hand ? new Vector3(1.06f, 0, 1.5f) : new Vector3(1, 0, 1);
    }

    public void FreshView(ChessmanCardData? data)
    {
        if (data == Data)
        {
            return;
        }

        // Must run while Data still names the old card, since the place is noted under it.
        ClearView();
        Data = data;
        if (data == null)
        {
            return;
        }

        FreshModelView();
        // Looked up after the model is made, because PlaceModel needs a figure to move. A card
        // without a known place starts on the slot itself.
        if (BattleStuff.BattleStage?.FormerPlaces.Find(data) is { } before)
        {
            _glide = new FigureGlide(before, Transform.Position);
            PlaceModel();
        }
    }

    public void FreshModelView()
    {
        if (Data?.Res == null)
        {
            Log.Error("资源不存在");
            return;
        }

        GameObjectPoolMgr.RecycleRecursively(Model);
        Model = ChessmanModels.CreateChessmanObj(Data.Res.EntityResId, Transform, isHighQuality: false);
        ModelAnim = Model?.GetComponent<Animator>();
        Model?.Transform.LocalScale = new Vector3(Model.GetComponent<EntityPerformer>()?.SceneScale ?? 1);
        RefreshQuality();
    }

    public void ClearView()
    {
        if (Data != null && Model != null)
        {
            BattleStuff.BattleStage?.FormerPlaces.Note(Data, Model.Transform.Position);
        }

        // Has to come before ModelAnim is dropped: the setter switches the looping flag off on the
        // animator, so the figure does not take it into the pool.
        IsCanStarUp = false;
        GameObjectPoolMgr.RecycleRecursively(Model);
        _glide = default;
        Data = null;
        Model = null;
        ModelAnim = null;
    }

    public void RefreshQuality() => Model?.GetComponent<EntityPerformer>()?.QualityLevel = (int)RenderLevelManager.Instance.CurLevel;

    public void SetVisibility(bool visible)
    {
        Model?.SetActive(visible);
        // A hidden figure forgets its flags.
        PlayLoopAnim(BattleConfig.Instance.ChessmanAnimCfg.ExciteAnimName, IsCanStarUp);
        // The mark depends on the figure being active, so it is refreshed after the figure is
        // switched.
        RefreshStarMark();
    }

    /// <summary>
    /// Keeps at most one loop on: the previous flag goes off first, even if the same name follows.
    /// A flag that the animator lacks is not remembered.
    /// </summary>
    public void PlayLoopAnim(string animName, bool active)
    {
        if (_loopAnim != null)
        {
            ModelAnim?.SetBool(_loopAnim, false);
        }

        _loopAnim = active && ModelAnim?.HasParameter(animName) == true ? animName : null;
        if (_loopAnim != null)
        {
            ModelAnim!.SetBool(_loopAnim, true);
        }
    }

    public void PlayAnim(string animName)
    {
        if (ModelAnim?.HasState(animName) == true)
        {
            ModelAnim.Play(animName);
        }
    }

    /// <summary>An empty share place of the watched player invites a piece, as long as there is one that is not shared yet.</summary>
    public bool CheckShareAreaEffectActive()
    {
        if (GridType != EGridType.Share || Data != null || BattleStuff.LockPlayer is not { IsCanPresenter: true } player
            || player.ID != OwnId)
        {
            return false;
        }

        foreach (ChessmanCardData card in player.HandCards)
        {
            if (player.GetShareCardByOrginData(card) == null)
            {
                return true;
            }
        }

        // Pieces on the board count only while the board may be changed; cards in the hand were
        // checked without that condition.
        if (player.BattleArea is not { IsModifiable: true })
        {
            return false;
        }

        foreach (ChessmanBattleData piece in player.BattleCardsData.Chessmans)
        {
            if (piece.Data.Tag == ChessmanCardTag.None && player.GetShareCardByOrginData(piece.Data) == null)
            {
                return true;
            }
        }

        return false;
    }

    public void Update()
    {
        if (!_glide.IsOver)
        {
            _glide.Advance(Time.Delta);
            PlaceModel();
        }

        // The strong hint needs a current piece that is not itself a share card; with no current
        // piece the plain one is shown.
        string? key = !CheckShareAreaEffectActive() ? null
            : UIBattleVexmoorPresenter.Instance?.CurPresenterChessman is { Tag: not ChessmanCardTag.Share } ? StrongHint : PlainHint;
        if (key == _hintKey)
        {
            return;
        }

        GameObjectPoolMgr.Recycle(_hint);
        _hintKey = key;
        _hint = key == null ? null : GameObjectPoolMgr.Alloc(key, Transform);
    }

    /// <summary>
    /// Sets a world position from the slot's own plus what is left of the glide.
    /// </summary>
    private void PlaceModel() => Model?.Transform.Position = Transform.Position + _glide.Offset;

    private void RefreshStarMark() => Fx_CanStar.SetActive(IsCanStarUp && !IsCanStarUpBySkillEffect && Model is { ActiveSelf: true });
}
