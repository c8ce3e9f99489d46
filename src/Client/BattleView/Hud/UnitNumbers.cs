namespace Vexmoor.Client;

/// <summary>
/// Chooses the numbers that rise over one piece, so that they never hide the fight: what trickles in is summed until it is notable,
/// and on a crowded board only critical blows and skills are written.
/// </summary>
internal sealed class UnitNumbers
{
    /// <summary>Shares of the unit's health.</summary>
    private const float Notable = 0.05f, Heavy = 0.1f;

    /// <summary>With so many texts over the board, the small ones stay away; with twice as many, all but the heavy.</summary>
    private const int Crowd = 6;

    private readonly FloatTextStack _stack = new();
    private ComUnit? _unit;
    private long _trickledDamage;
    private long _trickledHealing;

    public void Bind(ComUnit? unit)
    {
        (_unit, _trickledDamage, _trickledHealing) = (unit, 0, 0);
        _stack.Clear();
    }

    public bool IsNotable(long amount) => amount >= Notable * _unit!.HpAttr.MaxValue;

    public void Damage(long amount, bool isBlow, bool isCritical)
    {
        bool isOwn = BattleEffect.SideOf(_unit!.Entity) == EffectSide.Own;
        string plain = isOwn ? FloatTexts.Taken : FloatTexts.Damage;
        int room = amount >= Heavy * _unit.HpAttr.MaxValue ? int.MaxValue : 2 * Crowd;
        if (isBlow && !isCritical)
            Write(plain, amount, default, Crowd);
        else if (isCritical && (isBlow || IsNotable(amount)))
            Write(FloatTexts.Critical, amount, '!', room);
        else if (IsNotable(amount))
            Write(isOwn ? FloatTexts.TakenFromSkill : FloatTexts.Skill, amount, default, room);
        else
            Trickle(ref _trickledDamage, amount, plain, default);
    }

    public void Healing(long amount)
    {
        if (amount >= Heavy * _unit!.HpAttr.MaxValue)
            Write(FloatTexts.Healing, amount, '+', 2 * Crowd);
        else
            Trickle(ref _trickledHealing, amount, FloatTexts.Healing, '+');
    }

    public void Miss() => Write(FloatTexts.Miss, "Miss", 2 * Crowd);

    private void Trickle(ref long sum, long amount, string key, char mark)
    {
        if (!IsNotable(sum += amount))
            return;

        Write(key, sum, mark, Crowd);
        sum = 0;
    }

    private void Write(string key, long amount, char mark, int room)
    {
        if (amount >= FixedMath.One && FloatText.ShownCount < room)
            Write(key, FloatTexts.Number(FixedMath.FixFloorToInt(amount), mark), room);
    }

    private void Write(string key, string text, int room)
    {
        EntityPerformerCtrl view = _unit!.Entity.PerformerCtrl;
        if (view.IsVisable && FloatText.ShownCount < room)
            _stack.Add(key, text, view.Art.ArtRoot, view.Pos + Vector3.UnitY * UnitHud.HeightOf(view));
    }
}
