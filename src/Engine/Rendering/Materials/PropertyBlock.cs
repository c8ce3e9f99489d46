/*
 * Stores numbers and textures under the integer ids of shader names. Setters go through Claim,
 * which finds or makes an entry and marks it as set; getters go through Find, which hides entries
 * that are not. Remove and Clear only unmark entries and leave them in the dictionary, so that
 * later setters can use them again.
 */
using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>Shader values by name. Changing a value, or clearing and filling the block again, allocates nothing.</summary>
public sealed class PropertyBlock
{
    private readonly Dictionary<int, ShaderValue> _values = [];
    /// <summary>
    /// The number of entries with IsSet, which can be less than the size of the dictionary. Claim,
    /// Remove and Clear must keep the two in step.
    /// </summary>
    private int _count;

    public bool IsEmpty => _count == 0;

    public bool Has(PropertyId name) => Find(name.Value) is not null;

    public void SetFloat(PropertyId name, float value) => SetFloats(name, [value]);

    public void SetVector(PropertyId name, Vector2 value) => SetFloats(name, [value.X, value.Y, 0, 0]);

    public void SetVector(PropertyId name, Vector3 value) => SetFloats(name, [value.X, value.Y, value.Z, 0]);

    public void SetVector(PropertyId name, Vector4 value) => SetFloats(name, [value.X, value.Y, value.Z, value.W]);

    public void SetColor(PropertyId name, Color value) => SetFloats(name, [value.R, value.G, value.B, value.A]);

    /// <summary>In the shader the matrix stands left of the vector.</summary>
    public void SetMatrix(PropertyId name, in Matrix4x4 value) => SetMatrices(name, new ReadOnlySpan<Matrix4x4>(in value));

    public void SetVectors(PropertyId name, ReadOnlySpan<Vector4> values) => SetFloats(name, MemoryMarshal.Cast<Vector4, float>(values));

    public void SetMatrices(PropertyId name, ReadOnlySpan<Matrix4x4> values) =>
        SetFloats(name, MemoryMarshal.Cast<Matrix4x4, float>(values));

    public void SetFloats(PropertyId name, ReadOnlySpan<float> values) => Claim(name.Value).Set(values);

    /// <summary>None takes the value out of the block.</summary>
    public void SetTexture(PropertyId name, Texture? texture)
    {
        // Removing drops the whole entry, numbers included. Graphics.Blit relies on this to forget
        // the texture of the blit before when it has no source.
        if (texture is null)
        {
            Remove(name);
            return;
        }

        Claim(name.Value).Texture = texture;
    }

    public float GetFloat(PropertyId name) => GetVector(name).X;

    /// <summary>
    /// A missing value reads as zeros, so callers that need to tell the difference ask Has first,
    /// as Material does before it turns to the shader's defaults.
    /// </summary>
    public Vector4 GetVector(PropertyId name) => Find(name.Value)?.Vector ?? default;

    public Color GetColor(PropertyId name) => GetVector(name) is var value ? new Color(value.X, value.Y, value.Z, value.W) : default;

    public Texture? GetTexture(PropertyId name) => Find(name.Value)?.Texture;

    public void Remove(PropertyId name)
    {
        // Removing an absent value must not lower the count a second time.
        if (Find(name.Value) is { } value)
        {
            (value.IsSet, value.Texture) = (false, null);
            _count--;
        }
    }

    public void Clear()
    {
        foreach ((int _, ShaderValue? value) in _values)
        {
            (value.IsSet, value.Texture) = (false, null);
        }

        _count = 0;
    }

    /// <summary>Replaces all values by those of the other block.</summary>
    public void CopyFrom(PropertyBlock other)
    {
        // Clearing first would wipe the source when both are the same block.
        if (other == this)
        {
            return;
        }

        Clear();
        foreach ((int id, ShaderValue? value) in other._values)
        {
            // The other block may still hold entries that were removed.
            if (value.IsSet)
            {
                ShaderValue copy = Claim(id);
                copy.Set(value.Numbers);
                copy.Texture = value.Texture;
            }
        }
    }

    /// <summary>
    /// The count spares an empty block the lookup.
    /// </summary>
    internal ShaderValue? Find(int id) => _count > 0 && _values.TryGetValue(id, out ShaderValue? value) && value.IsSet ? value : null;

    private ShaderValue Claim(int id)
    {
        // The reference points into the dictionary, so a new entry is stored with a single lookup.
        ShaderValue value = CollectionsMarshal.GetValueRefOrAddDefault(_values, id, out _) ??= new ShaderValue();
        // Setting a name twice counts once; setting it again after Remove counts anew.
        _count += value.IsSet ? 0 : 1;
        value.IsSet = true;
        return value;
    }
}
