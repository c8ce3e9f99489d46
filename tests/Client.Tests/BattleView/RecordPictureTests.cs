/*
 * Derives sprite names from the hero cards, identities and equipment in the records and checks
 * that the atlas manager finds a sprite for each.
 */
namespace Vexmoor.Client.Tests;

public class RecordPictureTests : ClientTest
{
    [Fact]
    public void EveryPieceSkillSynergyAndItemHasThePictureThatTheScreensAskFor()
    {
        ChessmanCardRes[] cards = [.. ChessmanCardResManager.Instance.HeroCards.SelectMany(stars => stars)];
        string[] names =
        [
            .. cards.SelectMany(card => new[]
            {
                $"hero_{card.CardResId}", Path.GetFileName(card.IconPath), card.SkillRes!.GetSkillIconName(),
            }),
            .. BattleMetas.Instance.IdentityList.Select(identity => $"junei_zhiyezhongzu_{identity.ResId}"),
            "junei_zhiyezhongzu_100",
            .. BattleMetas.Instance.EquipmentList.Select(item => $"equip_{item.ResId}"),
        ];

        // An empty card table would add no names and so pass unnoticed.
        Assert.NotEmpty(cards);
        Assert.All(names, name => Assert.NotNull(UIAtlasManager.Instance.LoadSprite(name)));
    }
}
