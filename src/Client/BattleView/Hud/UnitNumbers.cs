namespace Vexmoor.Client;

/// <summary>
/// Chooses the numbers that rise over one piece, so that they never hide the fight: what trickles in is summed until it is notable,
/// and what comes at nearly the same moment is one number.
/// </summary>
internal sealed class UnitNumbers
{
    /// <summary>The least amount that gets a number of its own, as a fraction of the unit's maximum health.</summary>
    private const float Notable = 0.05f;

    private const float SameMomentSeconds = 0.3f;

    /// <summary>Weights for texts that compete for room: factors of a number's amount, and the fixed weight of a miss.</summary>
    private const float Emphasis = 2, TrickleEmphasis = 0.6f, MissWeight = 40;

    private ComUnit? _unit;
    private Vector3 _place;
    private long _trickledDamage;
    private long _trickledHealing;
    private (FloatText? Text, int Showing, string Key, long Amount, double Since) _last;

    public void Bind(ComUnit? unit)
    {
        _unit = unit;
        _trickledDamage = 0;
        _trickledHealing = 0;
        _last = default;
        _place = unit?.Entity.PerformerCtrl.Pos ?? default;
    }

    /// <summary>Keeps the numbers over a piece that runs, or is pushed or pulled.</summary>
    public void Follow()
    {
        Vector3 place = _unit!.Entity.PerformerCtrl.Pos;
        if (place != _place)
        {
            FloatTextCrowd.Move(this, place - _place);
        }

        _place = place;
    }

    public bool IsNotable(long amount) => amount >= Notable * _unit!.HpAttr.MaxValue;

    public void Damage(long amount, bool isBlow, bool isCritical)
    {
        string plain = BattleEffect.SideOf(_unit!.Entity) == EffectSide.Own ? FloatTexts.Taken : FloatTexts.Damage;
        if (!isBlow && !IsNotable(amount))
        {
            Trickle(ref _trickledDamage, amount, plain, default);
        }
        else if (isCritical)
        {
            Write(FloatTexts.Critical, amount, '!', Emphasis);
        }
        else if (isBlow)
        {
            Write(plain, amount, default, 1);
        }
        else
        {
            Write(plain == FloatTexts.Taken ? plain : FloatTexts.Skill, amount, default, Emphasis);
        }
    }

    public void Healing(long amount) => Trickle(ref _trickledHealing, amount, FloatTexts.Healing, '+');

    public void Miss() => Show(FloatTexts.Miss, "Miss", MissWeight);

    private void Trickle(ref long sum, long amount, string key, char mark)
    {
        if (!IsNotable(sum += amount))
        {
            return;
        }

        Write(key, sum, mark, TrickleEmphasis);
        sum = 0;
    }

    private void Write(string key, long amount, char mark, float emphasis)
    {
        if (amount < FixedMath.One)
        {
            return;
        }

        double since = Time.Unscaled;
        if (_last.Key == key && _last.Text is { IsAlive: true } text && text.Showing == _last.Showing
            && since - _last.Since < SameMomentSeconds)
        {
            amount += _last.Amount;
            since = _last.Since;
            text.End();
        }

        int whole = FixedMath.FixFloorToInt(amount);
        if (Show(key, FloatTexts.Number(whole, mark), whole * emphasis) is { } shown)
        {
            _last = (shown, shown.Showing, key, amount, since);
        }
    }

    private FloatText? Show(string key, string value, float weight)
    {
        Follow();
        EntityPerformerCtrl view = _unit!.Entity.PerformerCtrl;

        // A teammate's board is drawn too, but off the screen: its numbers would take the room of those that are seen.
        bool isSeen = view.IsVisable && view.Art == BattleStuff.LockArea?.Art;
        FloatText? text =
            isSeen ? FloatText.Begin(key, value, view.Art.ArtRoot, _place + Vector3.UnitY * UnitHud.HeightOf(view)) : null;
        return text != null && FloatTextCrowd.Admit(text, weight, this) ? text : null;
    }
}
