namespace Vexmoor.Client;

/// <summary>Knows every window that exists, shown or hidden.</summary>
public static class UIMenuManager
{
    private static readonly List<IUIMenu> _menuList = [];

    public static void Add(IUIMenu menu) => _menuList.Add(menu);

    public static void Remove(IUIMenu menu) => _menuList.Remove(menu);

    /// <summary>Closes the windows that exist now, the oldest first.</summary>
    public static void CloseAll(Predicate<IUIMenu>? except = null)
    {
        foreach (IUIMenu menu in _menuList.FindAll(menu => except?.Invoke(menu) != true))
        {
            Guarded.Call(menu.Close);
        }
    }
}
