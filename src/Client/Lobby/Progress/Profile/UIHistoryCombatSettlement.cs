/*
 * Shows one match of the history in a cell of a scrolling list: place, mode, time and line-up. The
 * list gives the match through SetFillParam, and the cell keeps it for OpenTable.
 */
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>A match in the history. It opens the match's table.</summary>
public sealed class UIHistoryCombatSettlement : Component, IScrollViewFillItem
{
    public PlaceBadge Place = null!;
    public Text textBattleType = null!;
    public Text textBattleTime = null!;
    public LineUpView LineUp = null!;

    private PvpCombatSettlement? _match;

    /// <summary>
    /// Up to 365 days back it gives day and time; beyond that, the difference of calendar years. A
    /// match 370 days old can thus count as 1 or 2, depending on the turn of the year.
    /// </summary>
    public static string DateOf(PvpCombatSettlement match)
    {
        DateTime now = Util.GetSvrDateTime();
        return match.EndTime.AddDays(365) < now
            ? Localization.GetText("MainPlayer_19", now.Year - match.EndTime.Year)
            : match.EndTime.ToString("MM-dd HH:mm", CultureInfo.InvariantCulture);
    }

    public void SetFillParam(object? p, int idx)
    {
        // The same match again needs no redraw, and a match without the player's own camp data
        // leaves the cell unchanged.
        if (p == _match || p is not PvpCombatSettlement { SelfCampData: { } own } match)
        {
            return;
        }

        _match = match;
        Place.Show(own);
        textBattleType.Key = $"Mode_Type_{(int)match.Mode}";
        textBattleTime.Value = DateOf(match);
        LineUp.Show(own.PlayerStat.ChessList);
    }

    public void OpenTable() => UIHallCombatSettlement.OpneUI(_match!);
}
