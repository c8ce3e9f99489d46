using System.Globalization;

namespace Vexmoor.Simulation;

/// <summary>One piece at one star. There is one such object an id, so kinds are compared by reference.</summary>
public sealed class ChessmanCardRes
{
    public readonly List<IdentityRes> Professions = [];
    public readonly List<IdentityRes> Races = [];

    internal ChessmanCardRes(EntityRes entity)
    {
        EntityRes = entity;
        ChessmanUnitRes = ComBase.GetComMeta<ResMetaChessmanUnit>(entity);
        foreach (uint id in ChessmanUnitRes?.Identities ?? [])
        {
            if (BattleMetas.Instance.GetIdentityRes(id) is { } identity)
            {
                (identity.IdentityType == IdentityType.Race ? Races : Professions).Add(identity);
            }
        }

        SkillResMeta skills = ComBase.GetComMeta<SkillResMeta>(entity);
        isActiveSkills = skills?.ActiveSkills is { Count: > 0 };
        IsPassiveSkill = !isActiveSkills && skills?.PassiveSkills is { Count: > 0 };
        if (isActiveSkills || IsPassiveSkill)
        {
            SkillRes = BattleMetas.Instance.GetSkillRes((isActiveSkills ? skills.ActiveSkills : skills.PassiveSkills)[0]);
            IsWildcard = SkillRes?.Type?.IsAssignableTo(typeof(SkillAssemble)) == true;
        }
    }

    public EntityRes EntityRes { get; }

    public ResMetaChessmanUnit ChessmanUnitRes { get; }

    /// <summary>The first active skill, else the first passive one.</summary>
    public SkillRes? SkillRes { get; }

    public bool isActiveSkills { get; }

    public bool IsPassiveSkill { get; }

    /// <summary>Counts as one copy of any other piece with as many stars.</summary>
    public bool IsWildcard { get; }

    public uint EntityResId => EntityRes.ResID;

    /// <summary>The id that all stars of the piece share.</summary>
    public uint CardResId => EntityResIdToCardId(EntityResId);

    public uint CardLvl => EntityResIdToCardLvl(EntityResId);

    /// <summary>The card that a star-up of this one gives; null when there is none.</summary>
    public ChessmanCardRes? NextStar =>
        CardLvl is 0 or >= ChessmanCardResManager.HighestStar
            ? null
            : ChessmanCardResManager.Instance.GetResByCardId(CardResId, CardLvl + 1);

    public uint Quality => ChessmanUnitRes?.Quality ?? 0;

    public int BuyPrice => ChessmanUnitRes?.BuyPrice ?? 0;

    /// <summary>The price under the running match's mode.</summary>
    public int SellPrice => GetSellPrice(BattleContext.Current?.CreateInfo.ModeConfig);

    public int Value => ChessmanUnitRes?.Value ?? 0;

    public string Name => EntityRes.LocalizedName;

    public string? ModelPath => EntityRes.PerformerRes?.ResPath;

    public string IconPath => $"UI/Sprite/icon_hero_{CardResId:D3}";

    public string localizadSkillCDDes => CooldownText((SkillRes?.CdMs ?? 0) / 1000, "0");

    public static uint CardIdToEntityResId(uint cardId, uint lvl) => cardId * 1000 + lvl * 100;

    public static uint EntityResIdToCardId(uint entityResId) => entityResId / 1000;

    public static uint EntityResIdToCardLvl(uint entityResId) => entityResId % 1000 / 100;

    public bool CheckIdentityTypeByValue(uint identityId) => ChessmanUnitRes?.Identities.Contains(identityId) == true;

    /// <summary>The race of that id; for 0, the first.</summary>
    public IdentityRes? GetIdentityRaceByRace(uint race) => Races.Find(identity => race == 0 || identity.ResId == race);

    /// <summary>The piece's other race; for 0, the second.</summary>
    public IdentityRes? GetIdentityRace(uint race) =>
        Races.Count < 2 ? null : race == 0 ? Races[1] : Races.Find(identity => identity.ResId != race);

    /// <summary>The profession of that id; for 0, the first.</summary>
    public IdentityRes? GetIdentityByProfessions(uint profession) =>
        Professions.Find(identity => profession == 0 || identity.ResId == profession);

    /// <summary>The cooldown under a ratio, in whole tenths of a second.</summary>
    public string GetBattleSkillCDDes(float cdRatio) => CooldownText((int)((SkillRes?.CdMs ?? 0) * cdRatio / 100) / 10m, "0.#");

    public int GetSellPrice(BattleModeConfigBase mode)
    {
        int price = ChessmanUnitRes?.SelfPrice ?? 0;
        if (mode == null)
        {
            return price;
        }

        foreach (uint identityId in mode.SellPriceMaskIdentitys)
        {
            if (CheckIdentityTypeByValue(identityId))
            {
                return price;
            }
        }

        foreach (SellChessmanPriceInfo rule in mode.SellPriceInfos)
        {
            if (((int)rule.AdjustStar >> ((int)CardLvl - 1) & 1) != 0)
            {
                price += FixedMath.FixRoundToInt(price * rule.PriceRatio) + rule.PriceAddBase;
            }
        }

        return price;
    }

    private string CooldownText(decimal seconds, string format)
    {
        if (isActiveSkills)
        {
            return BattleServices.Texts.GetText("Battle_Tip_Cooling")
                .Replace("{0}", seconds.ToString(format, CultureInfo.InvariantCulture));
        }

        return IsPassiveSkill ? BattleServices.Texts.GetText("Battle_Skill_PassiveSkills") : "";
    }
}
