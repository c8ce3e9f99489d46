namespace Vexmoor.Client;

/// <summary>The ring of an aura, as wide as its reach. It belongs to its clip, also after the entity that it hung on is gone.</summary>
internal sealed class AuraView(SceneObject ring, BoardEffects effects) : IAuraView
{
    public static AuraView? Create(string resPath, uint skinId, EffectSpot spot, long radius, uint campId, BoardEffects effects)
    {
        spot = spot with { Scale = 2 * FixedMath.FixToFloat(radius) };
        if (spot.Create(resPath, skinId) is not { } ring)
        {
            return null;
        }

        effects.Add(ring, float.PositiveInfinity);
        var view = new AuraView(ring, effects);
        view.Show(campId);
        return view;
    }

    public void Show(uint campId)
    {
        ring.GetComponent<CampColorizer>()?.CampId = campId;
        ring.SetActive(true);
    }

    public void Hide() => ring.SetActive(false);

    public void Release()
    {
        effects.Forget(ring);
        GameObjectPoolMgr.Recycle(ring);
    }
}
