namespace Vexmoor.Client;

/// <summary>Knows every window that exists, shown or hidden.</summary>
public static class UIMenuManager
{
    private static readonly List<IUIMenu> _menuList = [];

    public static void Add(IUIMenu menu) => _menuList.Add(menu);

    public static void Remove(IUIMenu menu) => _menuList.Remove(menu);

    /// <summary>Closes the windows that exist now, the oldest first.</summary>
    public static void CloseAll() => CloseAllExcept(_ => false);

    public static void CloseAllExcept(Predicate<IUIMenu> stays)
    {
        foreach (IUIMenu menu in _menuList.FindAll(menu => !stays(menu)))
        {
            Guarded.Call(menu.Close);
        }
    }
}
