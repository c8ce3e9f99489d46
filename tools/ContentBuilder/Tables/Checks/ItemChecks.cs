/*
 * Holds the tables of items, props, avatars and shared constants against each other. Run is the
 * way in and calls one method per subject; their order does not matter, since they only read the
 * TableSet and keep no state. Each rule is a condition passed to tables.Require with the row or
 * table it concerns and the text to report. Several rules are checked from both sides, such as
 * items against propinfo and skins against chessplayerinfo, so a new row in one table often needs
 * a partner in the other.
 */
using static Vexmoor.Protocol.ITEMTYPE;

namespace Vexmoor.ContentBuilder;

/// <summary>The items, what they do and whom they belong to, and the constants.</summary>
internal sealed class ItemChecks(TableSet tables)
{
    /// <summary>The ids that code relies on.</summary>
    private static readonly (ITEMTYPE Type, uint First, uint Last)[] Fixed =
    [
        (MONEY, 1000, 1000), (DIAMOND, 1001, 1001), (EXP_BONUS_CARD, 3001, 3001), (CANDY_BONUS_CARD, 3051, 3051),
        (CHESS_PLAYER_SKIN, 2001, 2001), (CHESS_PLAYER_SKIN, 10001, 10003), (SCENE, 10500, 10507), (HEAD_PIC, 1, 5),
        (HEAD_PIC, 14500, 14507), (CHESS_EFFECTS, 11501, 11501), (CHESS_COMBINE_EFFECT, 11750, 11750),
    ];

    /// <summary>
    /// CheckItems asks for a propinfo row for each item of these types. Stacking spreads this list
    /// into its own, so a type added here must stack as well.
    /// </summary>
    private static readonly ITEMTYPE[] Props = [EXP_BONUS_CARD, CANDY_BONUS_CARD, RAND_CHEST, EXPERIENCE_CARD];

    /// <summary>
    /// Static fields are initialized in the order they are written, so Props has to stay above this
    /// list, which reads it.
    /// </summary>
    private static readonly ITEMTYPE[] Stacking =
        [.. Props, MONEY, DIAMOND, BATTLE_STAR, PLAYER_EXP, RENAME_CARD, PASSPORT_COIN, PASSPORT_TASK_CARD, EGG_TICKET];

    /// <summary>
    /// CheckConstants looks these up as field names of the message, so the C# property and the
    /// field must be spelled alike. A name without a field throws there instead of being reported
    /// as a rule.
    /// </summary>
    private static readonly string[] NeededConstants =
    [
        nameof(CommonInfo.FollowMaxNum), nameof(CommonInfo.BlacklistMaxNum), nameof(CommonInfo.GetBatchFansCount),
        nameof(CommonInfo.InviteListMaxCount), nameof(CommonInfo.AutoRemoveInviteInterval), nameof(CommonInfo.SpecialGiftRefreshInterval),
        nameof(CommonInfo.WeekExpLimit), nameof(CommonInfo.BattleStarWeekBaseLimit), nameof(CommonInfo.BattleStarPriceCount),
        nameof(CommonInfo.NotReceiveInviteInterval), nameof(CommonInfo.BattleStarWeekReviseLimit),
        nameof(CommonInfo.BindPhoneNumberCoolingTime), nameof(CommonInfo.SendCodeCoolingTime),
    ];

    public void Run()
    {
        CheckItems();
        CheckProps();
        CheckAvatars();
        CheckConstants();
        tables.RequireUnique(tables.Get<PhoneTypeInfo>().Datas, row => row.DeviceName, "DeviceName");
        tables.RequireUnique(tables.Get<MultiConfigInfo>().Datas, row => row.Type, "Type");
        foreach (MultiConfigData use in tables.Get<MultiConfigInfo>().Datas)
        {
            // With MinSetCount 0 the least MaxSetCount is 1; with MinSetCount 3 it is 3.
            tables.Require(use.MaxSetCount >= Math.Max(1, use.MinSetCount), use,
                "MaxSetCount must be 1 or more, and not below MinSetCount.");
        }
    }

    private void CheckItems()
    {
        ItemInfo table = tables.Get<ItemInfo>();
        tables.RequireUnique(table.Datas, item => item.Id, "Id");
        tables.RequireUnique(table.Datas, item => item.Name, "Name");
        foreach ((ITEMTYPE type, uint first, uint last) in Fixed)
        {
            // Both ends of a range count: (HEAD_PIC, 1, 5) asks for five items.
            for (uint id = first; id <= last; id++)
            {
                tables.Require(tables.TypeOf(id) == type, table, $"The game needs an item {id} of the type {type}.");
            }
        }

        foreach (ItemData item in table.Datas)
        {
            bool isWhole = item is { Id: > 0, Type: > 0, Name: not "", Desc: not "", Icon: not "", Quality: > 0 and < ITEMQUALITY.MAX };
            tables.Require(isWhole, item, "An item needs Id, Type, Name, Desc, Icon and Quality.");
            // Read "A or not B" as "B needs A": a type outside Stacking may set CanMultiply either
            // way.
            tables.Require(item.CanMultiply || !Stacking.Contains(item.Type), item, $"A {item.Type} must stack: write CanMultiply: true.");
            // The comparison with 0 binds first, so this compares two truth values. An item that
            // can be sold without ConvertAwards fails, and so does one that has them but cannot be
            // sold.
            tables.Require(item.CanSell == item.ConvertAwards.Count > 0, item, "CanSell and ConvertAwards go together.");
            bool hasProp = tables.Get<PropInfo>().Datas.Any(prop => prop.Id == item.Id);
            tables.Require(hasProp || !Props.Contains(item.Type), item, $"A {item.Type} needs a row in propinfo.");
        }
    }

    private void CheckProps()
    {
        tables.RequireUnique(tables.Get<PropInfo>().Datas, prop => prop.Id, "Id");
        foreach (PropData prop in tables.Get<PropInfo>().Datas)
        {
            // Worked out for each prop, but it only counts for a RAND_CHEST, the one type here
            // that draws from a pool.
            bool hasPool = tables.Get<RandChestAwardInfo>().Datas.Any(prize => prize.PoolId == prop.PoolId);
            // The type stands both in propinfo and in the item with the same id, and the two must
            // agree.
            tables.Require(prop.Type == tables.TypeOf(prop.Id), prop, $"The item is a {tables.TypeOf(prop.Id)}.");
            tables.Require(prop.Type != RAND_CHEST || hasPool, prop, $"Pool {prop.PoolId} has no rows in randchestawardinfo.");
            tables.Require(prop is not { Type: EXPERIENCE_CARD, ExperienceTargetId: 0 }, prop, "A trial card needs an ExperienceTargetId.");
            bool isTimed = prop.Type is EXPERIENCE_CARD or EXP_BONUS_CARD or CANDY_BONUS_CARD;
            tables.Require(!isTimed || prop.EffectIndate >= TimeSpan.SecondsPerHour, prop, "EffectIndate is in seconds, an hour at least.");
        }
    }

    private void CheckAvatars()
    {
        IList<ChessPlayerData> avatars = tables.Get<ChessPlayerInfo>().Datas;
        tables.RequireUnique(avatars, avatar => avatar.Id, "Id");
        foreach (ChessPlayerData avatar in avatars)
        {
            // All is true for an empty list, so the count has to be tested as well.
            tables.Require(avatar.Skins.Count > 0 && avatar.Skins.All(id => tables.TypeOf(id) == CHESS_PLAYER_SKIN), avatar,
                "Skins must list skins.");
        }

        foreach (ItemData skin in tables.Items.Values.Where(item => item.Type == CHESS_PLAYER_SKIN))
        {
            // The other direction: a skin that no avatar lists gives 0 and one that two avatars
            // share gives 2, and both fail.
            tables.Require(avatars.Count(avatar => avatar.Skins.Contains(skin.Id)) == 1, skin,
                "A skin belongs to one row of chessplayerinfo.");
        }
    }

    private void CheckConstants()
    {
        CommonInfo common = tables.Get<CommonInfo>();
        foreach (string name in NeededConstants)
        {
            // The accessor returns a boxed value, and these patterns match nothing but a uint or a
            // long. A constant of another type would fail here whatever its value, so widen the
            // pattern before adding one.
            tables.Require(CommonInfo.Descriptor.Fields[name].Accessor.GetValue(common) is > 0u or > 0L,
                common, $"{name} must be above 0.");
        }

        foreach (string id in common.DefaultHeadPics.Split(','))
        {
            // Splitting leaves an empty piece after a trailing comma, and one for an empty list;
            // neither parses, so both are reported.
            tables.Require(uint.TryParse(id, out uint item) && tables.TypeOf(item) == HEAD_PIC, common,
                $"DefaultHeadPics: '{id}' is no portrait.");
        }
    }
}
