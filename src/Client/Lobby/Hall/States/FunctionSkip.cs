using System.Reflection;

namespace Vexmoor.Client;

/// <summary>Screens that tables and other features lead to. Each name is that of a window class with a static <c>OpenUI(arg)</c>.</summary>
public enum FuncSkip
{
    None,
    UIHallBag,
    UIHallFriend,
    UIHallGeneralSetting,
    UIHallScene,
    UIHallChessPlayer,
    UIHallMainPlayer,
    UIEmail,
    UIHallBattlePassport,
    UIChat,
    UIHallShop,
    UIHallPicBook,
    UIHallShare,
    UIHallActivityFollow,
}

/// <summary>Opens a screen by the name of its class.</summary>
public static class FunctionSkip
{
    private const string ScreenScheme = "screen:";

    /// <summary>Follows a notice's link: a web address, or "screen:" and a window's class, which opens only in the hall.</summary>
    public static void Follow(string link)
    {
        if (!link.StartsWith(ScreenScheme, StringComparison.Ordinal))
        {
            WebPage.Open(link);
        }
        else if (HallState.IsInstanceActive)
        {
            OpenUI(link[ScreenScheme.Length..]);
        }
    }

    /// <summary>The screen gets null for no argument, a single one as it is, and several as their array.</summary>
    public static void OpenUI(string uiName, params object?[] args)
    {
        if (WindowNamed(uiName) is not { } window)
        {
            Log.Info($"no ui by name: {uiName}");
            return;
        }

        object? arg = args switch { [] => null, [var only] => only, _ => args };
        OpenerOf(window)?.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [arg], null);
    }

    public static void OpenUI(FuncSkip type, params object?[] args) => OpenUI(type.ToString(), args);

    /// <summary>Opens the page on which such an item is put on, if there is one.</summary>
    public static void OpenUI(GoodsData? data)
    {
        if (data?.Type is ITEMTYPE.CHESS_PLAYER_SKIN or ITEMTYPE.SCENE)
        {
            OpenUI(data.Type == ITEMTYPE.SCENE ? FuncSkip.UIHallScene : FuncSkip.UIHallChessPlayer, data.ID);
        }
        else if (data != null && UIHallGeneralSetting.TabsOf(data.Type) is var (tab, subTab))
        {
            OpenUI(FuncSkip.UIHallGeneralSetting, tab, subTab, data.ID);
        }
    }

    private static Type? WindowNamed(string name) =>
        name.All(char.IsAsciiLetterOrDigit) && typeof(FunctionSkip).Assembly.GetType($"{typeof(FunctionSkip).Namespace}.{name}") is { } type
            && type.IsAssignableTo(typeof(IUIMenu)) ? type : null;

    private static MethodInfo? OpenerOf(Type window) =>
        Array.Find(window.GetMethods(BindingFlags.Public | BindingFlags.Static),
            method => method.Name == "OpenUI" && method.GetParameters().Length == 1);
}
