namespace Vexmoor.Simulation;

/// <summary>Between the layers of records and the plain masks of the collision world.</summary>
public static class PhysicsUtility
{
    /// <summary>The mask of all the layers; 0 for none.</summary>
    public static uint GetMask(params ReadOnlySpan<PhysicsLayer> layers)
    {
        uint mask = 0;
        foreach (PhysicsLayer layer in layers)
        {
            mask |= (uint)layer;
        }

        return mask;
    }

    /// <summary>Whether any of the layers shares a bit with the mask.</summary>
    public static bool Check(uint mask, params ReadOnlySpan<PhysicsLayer> layers) => (mask & GetMask(layers)) != 0;

    public static bool Check(PhysicsLayer layer, uint mask) => Check(mask, layer);
}
