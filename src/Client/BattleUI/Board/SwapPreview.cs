namespace Vexmoor.Client;

/// <summary>Two pieces about to trade places: both are hidden, and a ghost of the other stands where the dragged one was.</summary>
internal sealed class SwapPreview
{
    private ChessmanCardData? _dragged;
    private ChessmanCardData? _partner;
    private SceneObject? _dragModel;
    private SceneObject? _ghost;

    public bool Hides(ChessmanCardData card) => card == _dragged || card == _partner;

    /// <summary>No partner ends the preview.</summary>
    public void Show(ChessmanCardData dragged, ChessmanCardData? partner, SceneObject dragModel)
    {
        if (partner == _partner)
        {
            return;
        }

        Exit();
        if (partner == null || UIBattleHelper.FindPlace(dragged) is not { } start)
        {
            return;
        }

        _dragged = dragged;
        _partner = partner;
        _dragModel = dragModel;
        _ghost = UIBattleHelper.GetDragHeroModelInUI(partner.Res.EntityResId);
        if (_ghost != null)
        {
            _ghost.Transform.Position = start.Position;
            BattleStuff.BattleStage?.FormerPlaces.Hold(partner, _ghost);
        }

        SetVisible(dragged, false);
        SetVisible(partner, false);
        UIBattleHelper.SetModelShader(_ghost, ShaderModelType.AlphaByTime);
        UIBattleHelper.SetModelShader(dragModel, ShaderModelType.AlphaByTime);
    }

    public void Exit()
    {
        if (_partner == null)
        {
            return;
        }

        BattleStuff.BattleStage?.FormerPlaces.LetGo(_partner);
        SetVisible(_dragged!, true);
        SetVisible(_partner, true);
        UIBattleHelper.SetModelShader(_dragModel, ShaderModelType.Alpha);
        UIBattleHelper.RecycleUIModel(_ghost);
        _dragged = _partner = null;
        _dragModel = _ghost = null;
    }

    // By the card, since its figure may have gone back to the pool in the meantime.
    private static void SetVisible(ChessmanCardData card, bool visible)
    {
        UIBattleHelper.FindHandSlot(card)?.SetVisibility(visible);
        UIBattleHelper.FindRole(UIBattleHelper.FindCardInBattleListByData(card))?.SceneObject.SetActive(visible);
    }
}
