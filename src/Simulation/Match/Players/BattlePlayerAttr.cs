namespace Vexmoor.Simulation;

/// <summary>One of a player's four numbers: health, gold, level or experience.</summary>
public sealed class BattlePlayerAttr
{
    public Callbacks<Action<int>> ValueChangeCallback;

    public int Value
    {
        get;
        set
        {
            if (field == value)
            {
                return;
            }

            field = value;
            ValueChangeCallback.Invoke(value);
        }
    }
}
