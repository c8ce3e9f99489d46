/*
 * Collects named shader values and hands them to a renderer together. The SetProperty overloads go
 * through SetPropertyImpl, which records the value in _items, writes it to _block and sets
 * _isDirty; removing and clearing change both stores too. Nothing reaches the renderer until a
 * caller runs Flush after its changes.
 */
namespace Vexmoor.Client;

/// <summary>
/// Shader values for the one renderer of its object, which keeps its shared material. They reach it at <see cref="Flush"/>.
/// </summary>
public sealed class RendererMpbWrapper : Component
{
    private readonly Dictionary<string, MpbItem> _items = [];
    private readonly PropertyBlock _block = new();
    private bool _isDirty;

    public static RendererMpbWrapper Get(SceneObject target) => target.GetOrAddComponent<RendererMpbWrapper>();

    public void SetProperty(string name, float value) => SetPropertyImpl<MpbFloat, float>(name, value);

    public void SetProperty(string name, float[]? value) => SetPropertyImpl<MpbFloatArray, float[]>(name, value);

    public void SetProperty(string name, Matrix4x4 value) => SetPropertyImpl<MpbMatrix, Matrix4x4>(name, value);

    public void SetProperty(string name, Matrix4x4[]? value) => SetPropertyImpl<MpbMatrixArray, Matrix4x4[]>(name, value);

    public void SetProperty(string name, Vector4 value) => SetPropertyImpl<MpbVector, Vector4>(name, value);

    public void SetProperty(string name, Vector4[]? value) => SetPropertyImpl<MpbVectorArray, Vector4[]>(name, value);

    public void SetProperty(string name, Color value) => SetPropertyImpl<MpbColor, Color>(name, value);

    public void SetProperty(string name, Texture? value) => SetPropertyImpl<MpbTexture, Texture>(name, value);

    public void RemoveProperty(string name)
    {
        if (!_items.Remove(name))
        {
            return;
        }

        _block.Remove(name);
        _isDirty = true;
    }

    public void ClearProperty()
    {
        _items.Clear();
        _block.Clear();
        _isDirty = true;
    }

    public void Flush()
    {
        if (!_isDirty)
        {
            return;
        }

        _isDirty = false;
        // The whole block is handed over, even when ClearProperty has emptied it, which is how
        // removed values leave the renderer.
        GetComponent<Renderer>()?.SetPropertyBlock(_block);
    }

    private void SetPropertyImpl<TItem, TValue>(string name, TValue? value)
        where TItem : MpbItem<TValue>, new()
    {
        // A name that is new, or was last set with another type, gets a fresh item and skips the
        // comparison. So a first float of 0 is still written, although it equals the item's
        // initial Value.
        if (_items.GetValueOrDefault(name) is not TItem item)
        {
            _items[name] = item = new TItem { Name = name };
        }
        else if (EqualityComparer<TValue>.Default.Equals(item.Value, value))
        {
            // An array altered in place and set again ends here, without reaching the block; a new
            // array gets through.
            return;
        }

        item.Value = value;
        item.Apply(_block);
        _isDirty = true;
    }
}
