/*
 * Keeps the weapon models in step with a weapon holder. Bind moves the subscription from the old
 * holder to the new one, and both it and each weapon change rebuild the whole list through Reload.
 */
namespace Vexmoor.Client;

/// <summary>The separate models that a figure's current weapon brings, hung on the figure's nodes.</summary>
internal sealed class RoleWeapons
{
    private readonly RoleEntityPerformer _role;
    private readonly List<SceneObject> _models = [];
    private readonly Action<ComWeaponCtrl, Weapon, Weapon> _onWeaponChange;
    private ComWeaponCtrl? _weapons;

    public RoleWeapons(RoleEntityPerformer role)
    {
        _role = role;
        _onWeaponChange = (_, _, _) => Reload();
    }

    /// <summary>Follows the current weapon of that holder; none takes the models away.</summary>
    public void Bind(ComWeaponCtrl? weapons)
    {
        _weapons?.WeaponChangeCallback -= _onWeaponChange;
        _weapons = weapons;
        _weapons?.WeaponChangeCallback += _onWeaponChange;
        Reload();
    }

    /// <summary>
    /// Counts models that were really loaded, so an entry skipped in Reload shifts the later ones
    /// down.
    /// </summary>
    public Transform? TipOf(int index) =>
        index < _models.Count ? _models[index].GetComponent<ActorModelBinder>()?.WeaponEftNode1 ?? _models[index].Transform : null;

    private void Reload()
    {
        foreach (SceneObject model in _models)
        {
            // The layer is reset before the model returns to the pool, so that its next user does
            // not inherit this figure's.
            model.SetLayerRecursively(Layers.Default);
            GameObjectPoolMgr.Recycle(model);
        }

        _models.Clear();
        foreach (WeaponAttachRes art in _weapons?.CurrentWeapon?.Res.WeaponArtRes ?? [])
        {
            // GetAttachNode asks TipOf, which already sees the models added in this loop. An entry
            // for WeaponEft1 therefore hangs on the first weapon if that came earlier, so the
            // order of the entries matters.
            if (_role.GetAttachNode(art.AttachPos) is not { } node
                || SkinUtility.AllocPrefab(art.Res, _role.Entity!.SkinId, node) is not { } model)
            {
                continue;
            }

            model.SetLayerRecursively(node.SceneObject.Layer);
            _models.Add(model);
        }
    }
}
