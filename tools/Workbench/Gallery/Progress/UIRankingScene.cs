/*
 * Fills the world ranking with rivals before opening its panel, so that the panel finds the rows.
 */
namespace Vexmoor.Workbench;

public sealed class UIRankingScene : HallScene
{
    /// <summary>Gives the world ranking so many rivals, and room for the player.</summary>
    public static void Fill(int rows, int ownPlace = 0) => RankDataMgr.Instance.Store(new CSRspGetNumRank
    {
        Rank = ownPlace,
        RankThreshold = 100,
        RankTopCount = ownPlace == 0 && rows > 0 ? (uint)rows + 1 : 0,
        Items =
        {
            Enumerable.Range(0, rows).Select(i =>
                new CSDTNumRankItem { Id = MadeUpCareer.Rival(i).UserId, Rank = i + 1, Number = (uint)(3300 - 2000 * i / rows) }),
        },
    });

    public void Top() => Show(50);

    public void FarDown() => Show(50, ownPlace: 120);

    public void EmptyList() => Show(0);

    public void Friends()
    {
        Show(0);
        Driver.Tap("btnFriendRankView");
    }

    private static void Show(int rows, int ownPlace = 0)
    {
        // Fifty rows run from 3300 down to 1340, so the player's 1240 is below them all. With 0
        // rows no item is made, and Fill never divides by zero.
        Fill(rows, ownPlace);
        // An empty list goes with a player who has no rating.
        SelfPlayerInfo.Instance.PlayerInfo.MMR = rows == 0 ? 0u : 1240;
        UIRanking.OpneUI();
    }
}
