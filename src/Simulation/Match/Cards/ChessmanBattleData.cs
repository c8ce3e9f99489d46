namespace Vexmoor.Simulation;

/// <summary>A card on a board and the entity that stands for it.</summary>
public sealed class ChessmanBattleData
{
    public ChessmanCardData Data;
    public PoolObjectHandle<Entity> Entity;

    /// <summary>The piece lives and is shown.</summary>
    public bool IsVailModel => Entity.Value is { Unit.IsAlive: true, Performer.HasModel: true };

    /// <summary>Puts the entity and its picture on the card's cell.</summary>
    public void SetEntityPosition()
    {
        if (Entity.Value?.GetComponent<ComGridOccupy>() is not { } occupy)
        {
            return;
        }

        occupy.WarpTo(Data.PosX, Data.PosY);
        occupy.Entity.Performer.PlaceAt(BattleGridMgr.CenterOf(Data.PosX, Data.PosY));
    }
}
