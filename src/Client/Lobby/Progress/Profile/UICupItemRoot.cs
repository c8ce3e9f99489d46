/*
 * Shows one group of cups: the heading comes from the group's first line, so the list must not be
 * empty, and then each line fills a tier cell.
 */
namespace Vexmoor.Client;

public sealed class UICupItemRoot : Component
{
    public UICupItem Group = null!;
    public UICupItem UICupItem = null!;

    private ViewList<UICupItem> Tiers => field ??= new(UICupItem);

    public void InitUI(CupItem cupItem)
    {
        Group.Show("icon/", cupItem.listCupInfo[0], pictureField: 1, nameField: 0);
        Tiers.Show(cupItem.listCupInfo, static (cell, line) => cell.Show("art/", line, pictureField: 2, nameField: 3));
    }
}
