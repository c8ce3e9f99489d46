/*
 * Pairs a shader property name with a typed value and the PropertyBlock setter that takes it.
 * RendererMpbWrapper keeps one item per name, compares Value to skip repeated sets, and calls
 * Apply to write into its block. The sealed subclasses differ only in type argument and setter.
 */
namespace Vexmoor.Client;

/// <summary>One named value of a <see cref="RendererMpbWrapper"/>.</summary>
public abstract class MpbItem
{
    public string Name = "";

    public abstract void Apply(PropertyBlock block);
}

/// <summary>Arrays and textures count as equal when they are the same object.</summary>
public abstract class MpbItem<T> : MpbItem
{
    /// <summary>
    /// T is unconstrained, so the question mark makes no Nullable of a value type: in MpbFloat this
    /// is a plain float that starts at 0, while arrays and textures start as null.
    /// </summary>
    public T? Value;
}

public sealed class MpbFloat : MpbItem<float>
{
    public override void Apply(PropertyBlock block) => block.SetFloat(Name, Value);
}

public sealed class MpbFloatArray : MpbItem<float[]>
{
    public override void Apply(PropertyBlock block) => block.SetFloats(Name, Value);
}

public sealed class MpbMatrix : MpbItem<Matrix4x4>
{
    public override void Apply(PropertyBlock block) => block.SetMatrix(Name, Value);
}

public sealed class MpbMatrixArray : MpbItem<Matrix4x4[]>
{
    public override void Apply(PropertyBlock block) => block.SetMatrices(Name, Value);
}

public sealed class MpbVector : MpbItem<Vector4>
{
    public override void Apply(PropertyBlock block) => block.SetVector(Name, Value);
}

public sealed class MpbVectorArray : MpbItem<Vector4[]>
{
    public override void Apply(PropertyBlock block) => block.SetVectors(Name, Value);
}

public sealed class MpbColor : MpbItem<Color>
{
    public override void Apply(PropertyBlock block) => block.SetColor(Name, Value);
}

public sealed class MpbTexture : MpbItem<Texture>
{
    public override void Apply(PropertyBlock block) => block.SetTexture(Name, Value);
}
