/*
 * Finds the opponent through the watched player's board and fills the avatar, name, score and
 * synergy badges from it. The score comes from the watched player's own round records, the badges
 * from the opponent's identities. The race and profession rows take the same path through
 * ShowBadges, each with its own view list that is made on first use and kept.
 */
namespace Vexmoor.Client;

/// <summary>Introduces the opponent of a fight: avatar, name, the score so far and the synergies. It gives way to the shop.</summary>
[NeedsRect]
public sealed class UIBattleGameStartExt : Component, IUpdate
{
    private const int MostBadges = 4;

    public ModelView Avatar = null!;
    public Text Text_BattleStart_PlayerName = null!;
    public Text Text_BattleStart_BattleInfo = null!;
    public Transform gird_Race = null!;
    public Transform gird_Profession = null!;

    private ViewList<UIBattleGroupBuffTip>? _races;
    private ViewList<UIBattleGroupBuffTip>? _professions;

    /// <summary>Hides itself in a round against beasts.</summary>
    public void FreshView()
    {
        BattlePlayer? watched = BattleStuff.LockPlayer;
        BattlePlayer? enemy = watched?.Context.PlayerMgr.GetPlayer(watched.BattleArea.EnemyId);
        SceneObject.SetActive(enemy != null);
        if (enemy == null)
        {
            return;
        }

        Avatar.Show(AvatarOutfit.ModelOf(enemy));
        Text_BattleStart_PlayerName.Value = UIBattleHelper.NameOf(enemy);
        // A found enemy implies a watched player, as the lookup runs through watched.
        Text_BattleStart_BattleInfo.Value = GetContestInfo(watched!, enemy);
        ShowBadges(_races ??= BadgesIn(gird_Race), enemy, IdentityType.Race);
        ShowBadges(_professions ??= BadgesIn(gird_Profession), enemy, IdentityType.Profession);
    }

    public void Update() => SceneObject.SetActive(UIHeroSelectPanel.Instance is not { IsOpen: true });

    private static string GetContestInfo(BattlePlayer player, BattlePlayer enemy)
    {
        // Only rounds that have ended, and against this same opponent, count as meetings.
        List<BattlePlayerRoundStat> meetings =
            player.Stat.RoundStats.FindAll(round => round.Phase == PlayerRoundStatPhase.RoundEnd && round.TargetPlayerId == enemy.ID);
        // A win needs own pieces left and none of the enemy's; a loss is the reverse. A round in
        // which both or neither have pieces left adds to neither, so three meetings may read 2 and
        // 0.
        int wins = meetings.Count(round => round is { SelfLeftChess: not [], EnemyLeftChess: [] });
        int losses = meetings.Count(round => round is { SelfLeftChess: [], EnemyLeftChess: not [] });
        return meetings is []
            ? Localization.GetText("UIBattle_ResultFirstMatch")
            : Localization.GetText("UIBattle_ResultInfo", wins, losses);
    }

    private static ViewList<UIBattleGroupBuffTip> BadgesIn(Transform row) => new(() => UIBattleHelper.GetBattleGroupBuffTip(row)!);

    private static void ShowBadges(ViewList<UIBattleGroupBuffTip> badges, BattlePlayer enemy, IdentityType type)
    {
        // The limit applies after the filter: of six active synergies the first four in list order
        // appear, and inactive ones use up no place.
        List<IdentityBattleData> active =
            [.. enemy.BattleCardsData.Identities.Where(record => record.Res.IdentityType == type && record.EffectNum > 0).Take(MostBadges)];
        badges.Show(active, static (badge, record) => badge.FreshView(record, UIBattleGroupBuffTip.ShowType.NameShow, showBg: false));
    }
}
