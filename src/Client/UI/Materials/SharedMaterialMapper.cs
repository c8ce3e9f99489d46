using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Client;

/// <summary>Variants of materials that all users share, one for each source and key.</summary>
public static class SharedMaterialMapper
{
    private static readonly Dictionary<(Material, string), Material> Variants = [];
    private static readonly List<Material> Created = [];

    /// <summary>True when the copy is new; the caller then adjusts it.</summary>
    public static bool GetOrCreateMat(Material? orgMat, string? key, [NotNullWhen(true)] out Material? mat)
    {
        mat = GetMat(orgMat, key);
        if (mat != null || key == null || orgMat is not { IsAlive: true })
        {
            return false;
        }

        Created.Add(mat = Variants[(orgMat, key)] = new Material(orgMat));
        return true;
    }

    public static Material? GetMat(Material? orgMat, string? key) =>
        key != null && orgMat is { IsAlive: true } ? Variants.GetValueOrDefault((orgMat, key)) : null;

    /// <summary>The material stays the caller's: <see cref="Clear"/> does not destroy it.</summary>
    public static void AddMat(Material? orgMat, string? key, Material newMat)
    {
        if (key != null && orgMat is { IsAlive: true })
        {
            Variants[(orgMat, key)] = newMat;
        }
    }

    public static void Clear()
    {
        Created.ForEach(static material => material.DestroyNow());
        Created.Clear();
        Variants.Clear();
    }
}
