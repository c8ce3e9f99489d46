/*
 * Turns the fixed-point numbers of a piece into the whole numbers and texts of the tips.
 * CardShowView decides at each read whether the card or the fighting entity supplies a value, so
 * one view can be kept through a fight and falls back to the card when the entity dies or the
 * fight ends. PieceFigures is a snapshot of such a read, and its equality by value tells a holder
 * whether anything differs from the last one.
 */
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>The figures of a piece apart from health and mana, in fixed point. Texts are written again only when they differ.</summary>
public readonly record struct PieceFigures(
    long Attack, long AttackSpread, long AttackSpeed, long Reach, long Recovery, long Armor, long ArmorShare, long MagicShare)
{
    public int GetCurAtk() => FixedMath.FixToInt(Attack);

    public int GetMinAtk() => FixedMath.FixToInt(Attack - AttackSpread);

    public int GetMaxAtk() => FixedMath.FixToInt(Attack + AttackSpread);

    /// <summary>Seconds from one attack to the next; 0 for a piece that never attacks.</summary>
    public string GetCurAtkSpeed() => Format(AttackSpeed > 0 ? 1 / FixedMath.FixToFloat(AttackSpeed) : 0, "0.0");

    /// <summary>
    /// Rounded down: a reach of 1.9 shows as 1.
    /// </summary>
    public int GetCurAtkDistance() => FixedMath.FixFloorToInt(Reach);

    public int GetCurHpRecover() => FixedMath.FixToInt(Recovery);

    public int GetCurArmor() => FixedMath.FixToInt(Armor);

    public string GetCurArmorRatio() => Format(FixedMath.FixToFloat(ArmorShare), "0%");

    /// <summary>
    /// Zero is written without a percent sign, while a share of 0.3 gives "30%".
    /// </summary>
    public string GetCurMagicArmor() => MagicShare == 0 ? "0" : Format(FixedMath.FixToFloat(MagicShare), "0%");

    /// <summary>Writes the six that both tips show.</summary>
    public void ShowIn(UITextValueElement row) =>
        row.SetValue(GetCurAtk(), GetCurAtkSpeed(), GetCurAtkDistance(), GetCurHpRecover(), GetCurArmor(), GetCurMagicArmor());

    /// <summary>
    /// The invariant culture keeps the decimal point the same in every language: an attack speed of
    /// 1.5 gives 0.667 seconds, written "0.7".
    /// </summary>
    internal static string Format(float value, string form) => value.ToString(form, CultureInfo.InvariantCulture);
}

/// <summary>A piece as the tips show it: by its card, and during a fight by its entity. Either may be missing.</summary>
public sealed class CardShowView
{
    /// <summary>
    /// Held through a handle because entities are pooled and this view may outlive the one it was
    /// made for.
    /// </summary>
    private readonly PoolObjectHandle<Entity> _entity;
    private readonly EntityRes? _res;
    private readonly WeaponRes? _firstWeapon;

    public CardShowView(ChessmanCardData? card, Entity? entity = null)
    {
        CardData = card;
        _entity = entity == null ? default : new PoolObjectHandle<Entity>(entity);
        // The card's resource wins over the entity's. This must be set before the lines below,
        // since MetaOf reads it; with neither, name, unit and weapon stay empty.
        _res = card?.Res.EntityRes ?? entity?.Res;
        Unit = MetaOf<ResMetaChessmanUnit>();
        _firstWeapon = MetaOf<ResMetaWeaponCtrl>()?.WeaponList is [uint id, ..] ? BattleMetas.Instance.GetWeaponRes(id) : null;
        // A piece without weapons counts as melee. Otherwise its first weapon must have a melee
        // meta whose first trick is not ranged; a melee meta with no tricks still counts as melee.
        IsMelee = MetaOf<ResMetaWeaponCtrl>()?.WeaponList is not [_, ..]
            || _firstWeapon?.Meta is WeaponMeleeMeta { Tricks: not [{ AtkType: AttackType.Range }, ..] };
    }

    public ChessmanCardData? CardData { get; }

    /// <summary>None once the entity has left its board.</summary>
    public Entity? CardEntity => _entity.Value;

    public ResMetaChessmanUnit? Unit { get; }

    public bool IsHero => CardData is { Res.IsHero: true };

    public bool IsMelee { get; }

    /// <summary>
    /// Without a card the stars are worked out from the entity's resource ID, and are 0 if that is
    /// missing too.
    /// </summary>
    public int Stars => CardData?.Res.Stars ?? (_res == null ? 0 : (int)ChessmanCardRes.EntityResIdToCardLvl(_res.ResID));

    public Color NameColor => Unit == null ? Theme.Color("text.main") : UIBattleHelper.GetChessmanQualityColor(Unit.Quality);

    /// <summary>
    /// A share other than zero wins over the flat amount: 0.1 is shown as 10% within a localized
    /// text, and the flat number is left out.
    /// </summary>
    public string ToPlayerDamage => Unit == null ? ""
        : Unit.PlayerDecHpRadio == 0 ? Unit.PlayerDecHp.ToCachedString()
        : Localization.GetText("UIBattle_Info_08", PieceFigures.Format(FixedMath.FixToFloat(Unit.PlayerDecHpRadio), "0%"));

    /// <summary>The living entity while its board fights.</summary>
    public Entity? Fighter =>
        BattleStuff.BattleContext is { CurPhase: RoundPhase.Battle } && CardEntity is { Unit.IsAlive: true } entity ? entity : null;

    /// <summary>The fighter's own skill, if that is one with a pause.</summary>
    public Skill? ActiveSkill =>
        CardData?.Res is { SkillRes: { } skill, IsPassiveSkill: false } ? Fighter?.Skill?.GetSkillById(skill.ResId) : null;

    public PieceFigures Figures
    {
        get
        {
            // Outside a fight the figures come from the card, with the spread of its first weapon;
            // without a card they are all zero.
            if (Fighter is not { Attr: var attr } fighter)
            {
                return CardData is not { } card ? default : new PieceFigures(card.AtkPoint, _firstWeapon?.AtkPointHalfRange ?? 0,
                    card.AtkSpeed, card.AtkDistance, card.HpRecove, card.Armor, card.PhysicalResistance, card.MagicResistance);
            }

            // In a fight the weapon in hand counts, not the first of the list. With none the
            // spread is 0, so least and greatest attack are equal.
            long spread = fighter.WeaponCtrl?.CurrentWeapon?.Res.AtkPointHalfRange ?? 0;
            return new PieceFigures(attr.GetAttrBaseValue(AttrType.AttackPoint), spread,
                attr.GetAttrBaseValue(AttrType.AttackSpeed), attr.GetAttrBaseValue(AttrType.AttackDistance),
                attr.GetAttrBaseValue(AttrType.HpRecoverSpeed), attr.GetAttrBaseValue(AttrType.Armor), fighter.Unit!.PhysicalResistance,
                attr.GetAttrBaseValue(AttrType.MagicResistance));
        }
    }

    public string GetName() => _res?.LocalizedName ?? "";

    public string ChessmanLocation() => Unit?.GetChessmanTag() ?? "";

    /// <summary>
    /// Outside a fight the card's maximum stands in for the current health, so the piece appears
    /// unhurt.
    /// </summary>
    public int GetCurHp() => Amount(AttrType.Hp, CardData?.MaxHp);

    public int GetMaxHp() => Amount(AttrType.MaxHp, CardData?.MaxHp);

    public int GetCurMp() => Amount(AttrType.Mp, CardData?.MaxMp);

    public int GetMaxMp() => Amount(AttrType.MaxMp, CardData?.MaxMp);

    /// <summary>
    /// Rounded up, so a living piece with 0.2 health shows 1 and not 0.
    /// </summary>
    private int Amount(AttrType attr, long? ofCard) => FixedMath.FixCeilToInt(Fighter?.Attr.GetAttrBaseValue(attr) ?? ofCard ?? 0);

    private T? MetaOf<T>()
        where T : class => _res?.ComMetas.Select(entry => entry.Meta).OfType<T>().FirstOrDefault();
}
