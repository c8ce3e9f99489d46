/*
 * Keeps one RendererMaterialInfo per matching renderer and an ordered list of looks. Init collects
 * the renderers, and a change to the list lays all its looks again over each of them. With an
 * empty list every renderer returns to its default material. TmpModify bypasses the list, so its
 * look lasts only until the next such pass. Uninit hands the infos back to their pool.
 */
namespace Vexmoor.Client;

/// <summary>Lays looks over the materials of one model. Without any look in force the model shares its default materials.</summary>
public sealed class RendererMaterialCtrl
{
    /// <summary>
    /// Scratch lists shared by all instances: they belong to one Init at a time and must be empty
    /// when it ends.
    /// </summary>
    private static readonly List<RendererMaterialInfo> Former = [];
    private static readonly List<Renderer> Found = [];

    private readonly List<RendererMaterialModify> _modifiers = [];
    private bool _hasPassingLook;

    public List<RendererMaterialInfo> Rmis { get; } = [];

    /// <summary>Takes charge of the renderers whose shader name starts with the prefix. Those it knows keep their looks.</summary>
    public void Init(SceneObject model, string shaderPrefix)
    {
        // Known renderers get their old info back. A new one would read the private copy now on
        // the renderer as its default material.
        Former.AddRange(Rmis);
        Rmis.Clear();
        foreach (Renderer renderer in model.GetComponentsInChildren(Found, includeInactive: true))
        {
            if (renderer.SharedMaterial?.Shader.Name.StartsWith(shaderPrefix, StringComparison.Ordinal) == true)
            {
                Rmis.Add(TakeInfo(renderer));
            }
        }

        Found.Clear();
        Release(Former);
    }

    public void Uninit()
    {
        Release(Rmis);
        _modifiers.Clear();
        _hasPassingLook = false;
    }

    public void SetDefaultMaterial(Material material)
    {
        foreach (RendererMaterialInfo info in Rmis)
        {
            if (info.DefMat == material)
            {
                continue;
            }

            info.DefMat = material;
            // Laying the looks again carries the new default into the private copies; with no
            // looks listed, it drops the copies and with them a passing look.
            info.Apply(_modifiers);
        }
    }

    public void AddModify(RendererMaterialModify modifier)
    {
        // Order matters: a look that reverts the copy, as RmmAlpha does, wipes the values set by
        // those before it.
        _modifiers.Add(modifier);
        ApplyModifiers();
    }

    public void RmvModify(RendererMaterialModify modifier)
    {
        if (_modifiers.Remove(modifier))
        {
            ApplyModifiers();
        }
    }

    public void ClearModify()
    {
        // A passing look is not in the list, so an empty list alone does not prove that the
        // defaults are showing.
        if (!_hasPassingLook && _modifiers.Count == 0)
        {
            return;
        }

        _modifiers.Clear();
        ApplyModifiers();
    }

    /// <summary>Applies a look once. It stays until the list of looks changes or is cleared.</summary>
    public void TmpModify(RendererMaterialModify modifier)
    {
        _hasPassingLook = true;
        foreach (RendererMaterialInfo info in Rmis)
        {
            modifier.Apply(info);
        }
    }

    private static RendererMaterialInfo TakeInfo(Renderer renderer)
    {
        foreach (RendererMaterialInfo known in Former)
        {
            if (known.Rdr != renderer)
            {
                continue;
            }

            Former.Remove(known);
            return known;
        }

        RendererMaterialInfo info = ObjectPool<RendererMaterialInfo>.DefaultAlloc();
        info.Init(renderer);
        return info;
    }

    private static void Release(List<RendererMaterialInfo> infos)
    {
        foreach (RendererMaterialInfo info in infos)
        {
            info.Uninit();
        }

        ObjectPool<RendererMaterialInfo>.DefaultRecycleList(infos);
    }

    private void ApplyModifiers()
    {
        _hasPassingLook = false;
        foreach (RendererMaterialInfo info in Rmis)
        {
            info.Apply(_modifiers);
        }
    }
}
