namespace Vexmoor.Client;

public sealed class UICupItemRoot : Component
{
    public UICupItem Group = null!;
    public UICupItem UICupItem = null!;

    private readonly List<UICupItem> _tiers = [];

    public void InitUI(CupItem cupItem)
    {
        Group.Show("icon/", cupItem.listCupInfo[0], pictureField: 1, nameField: 0);
        _tiers.ShowCopies(UICupItem, cupItem.listCupInfo, static (cell, line) => cell.Show("art/", line, pictureField: 2, nameField: 3));
    }
}
