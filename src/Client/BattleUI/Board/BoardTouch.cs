namespace Vexmoor.Client;

/// <summary>What lies under the pointer of a match.</summary>
internal static class BoardTouch
{
    public static BattleChessGrid? Cell => TouchRaycaster.RayCast<BattleChessGrid>();

    public static HeroCardElement? Slot => TouchRaycaster.RayCast<HeroCardElement>();

    /// <summary>A slot, else a piece's body, else a cell.</summary>
    public static SceneObject? Place =>
        Slot?.SceneObject ?? TouchRaycaster.RayCast<ChessmanRaycastCollider>()?.SceneObject ?? Cell?.SceneObject;

    /// <summary>The topmost element of the screens. It allocates, so it is for the moment of a press.</summary>
    public static SceneObject? Element => InputListenerManager.Instance.GetSelectObject(typeof(RectTransform));

    /// <summary>In the units of the screens.</summary>
    public static Vector3 Position => InputListenerManager.Instance.GetInputMouseWorldPos() with { Z = 0 };

    /// <summary>The press was not ended by the player: the window has lost the focus, or the system has taken the touch.</summary>
    public static bool WasCancelled => Input.Primary.WasCancelled;
}
