namespace Vexmoor.Client;

/// <summary>The ring of an aura, as wide as its reach.</summary>
internal sealed class AuraView(SceneObject ring) : IAuraView
{
    public static AuraView? Create(string resPath, uint skinId, Transform parent, Vector3 position, long radius, uint campId, Entity? owner)
    {
        var spot = new EffectSpot(parent, position, 2 * FixedMath.FixToFloat(radius)) { Owner = owner };
        if (spot.Create(resPath, skinId) is not { } ring)
        {
            return null;
        }

        var view = new AuraView(ring);
        view.Show(campId);
        return view;
    }

    public void Show(uint campId)
    {
        ring.GetComponent<CampColorizer>()?.CampId = campId;
        ring.SetActive(true);
    }

    public void Hide() => ring.SetActive(false);

    public void Release() => GameObjectPoolMgr.Recycle(ring);
}
