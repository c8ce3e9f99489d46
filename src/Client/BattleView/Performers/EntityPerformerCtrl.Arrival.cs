namespace Vexmoor.Client;

// How a piece comes to a new place: from where its card was seen last, or from behind the visitors' edge of the board. Visitors who
// have won go back there.
public sealed partial class EntityPerformerCtrl
{
    private const int JustMadeMs = 500;
    private const float VisitorsWay = 3, FirstSize = 0.3f, WayOutSeconds = 0.25f;

    private ChessmanCardData? _card;
    private FigureGlide _glide;
    private bool _isNew;

    private Vector3? HeldPlace =>
        _card == null ? null : BattleStuff.BattleStage?.FormerPlaces.FindHeld(_card) - Art.ArtRoot.Position;

    /// <summary>With the first model. On a board that was not watched when the piece came, it has been standing there.</summary>
    private void Arrive()
    {
        _isNew = false;
        BattleArea area = Entity.BattleArea;
        _card = Entity.Unit == null ? null : area.GetBattleCardByEntity(Entity)?.Data;
        if (_card == null || area.State is not (BattleAreaState.Prepare or BattleAreaState.FightInit)
            || (BattleStuff.CurrentFrame - CreateCtxFrame) * area.MsPerFrame > JustMadeMs)
        {
            return;
        }

        bool isVisitor = Entity.CampId != area.CampId;
        if (!isVisitor && BattleStuff.BattleStage?.FormerPlaces.Find(_card) is { } before)
        {
            SetOutFrom(before - Art.ArtRoot.Position);
            return;
        }

        if (isVisitor)
        {
            SetOutFrom(CurPos + Vector3.UnitZ * VisitorsWay);
        }

        // Who fell in the last fight has no place to come from, and grows up at home.
        if (isVisitor || CreateCtxFrame <= area.Context.PhaseStartFrame)
        {
            ScaleNode.LocalScale *= FirstSize;
            _turnSecondsLeft = TurnSeconds;
        }
    }

    private void SetOutFrom(Vector3 place)
    {
        _glide = new FigureGlide(place, CurPos);
        RootNode.LocalPosition = CurPos + _glide.Offset;
    }

    private void Depart()
    {
        if (_card == null || !HasModel || Entity.Unit is not { IsAlive: true })
        {
            return;
        }

        if (Entity.CampId == Entity.BattleArea.CampId)
        {
            BattleStuff.BattleStage?.FormerPlaces.Note(_card, RootNode.Position);
        }
        else if (Entity.BattleArea.State == BattleAreaState.Finish && IsActiveAndVisable)
        {
            LeaveBoard();
        }
    }

    /// <summary>The figure walks off alone, as its entity ends now.</summary>
    private void LeaveBoard()
    {
        SceneObject figure = LeaveModel();
        Transform root = figure.Transform;
        Art.TakeEffectsOff(root);
        root.TweenPosition(root.Position + Vector3.UnitZ * VisitorsWay, WayOutSeconds);
        root.TweenScale(root.LocalScale * FirstSize, WayOutSeconds).OnComplete(() => GameObjectPoolMgr.Recycle(figure));
    }
}
