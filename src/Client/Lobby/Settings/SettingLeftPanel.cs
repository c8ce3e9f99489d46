namespace Vexmoor.Client;

/// <summary>A column of tabs, each of which shows one panel.</summary>
public sealed class SettingLeftPanel : Component
{
    public TabButtonGroup tabBtns = null!;
    public SceneObject[] tabPanels = [];

    /// <summary>A tab that is chosen already stays.</summary>
    public void InitUI(int idx)
    {
        if (tabBtns.CurIndex < 0)
        {
            OnTab(idx);
        }
    }

    public void OnTab(int idx)
    {
        tabBtns.CurIndex = idx;
        for (int i = 0; i < tabPanels.Length; i++)
        {
            tabPanels[i].SetActive(i == idx);
        }
    }
}
