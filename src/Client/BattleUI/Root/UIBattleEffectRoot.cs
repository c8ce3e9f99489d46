namespace Vexmoor.Client;

/// <summary>The parent of the effects that fly over the match screen.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/UIBattleEffectRoot", true)]
public sealed class UIBattleEffectRoot : PrefabSingleton<UIBattleEffectRoot>
{
    /// <summary>The point of the screens that covers a point of the scene.</summary>
    public static Vector3 FromScene(Vector3 position) =>
        UIScreen.Camera.ScreenToWorldPoint(BattleCamera.Instance.Cam.WorldToScreenPoint(position) with { Z = 0 }) with { Z = 0 };

    /// <summary>The point of the boards' ground that a point of the screens covers.</summary>
    public static Vector3 ToGround(Vector3 position)
    {
        Ray view = BattleCamera.Instance.Cam.ScreenPointToRay(UIScreen.Camera.WorldToScreenPoint(position).XY);
        return view.Origin - view.Direction * (view.Origin.Y / view.Direction.Y);
    }

    /// <summary>Takes the effect in, at the place of <paramref name="parent"/>.</summary>
    public void SetParent(SceneObject obj, Transform parent)
    {
        obj.Transform.Place(Transform, Vector3.Zero, parent.WorldScale, parent.Rotation);
        obj.Transform.Position = parent.Position;
    }

    public void ClearEffect()
    {
        foreach (Transform effect in Transform.Children.ToArray())
        {
            GameObjectPoolMgr.Recycle(effect.SceneObject);
        }
    }
}
