namespace Vexmoor.Engine;

/// <summary>One value of a property block.</summary>
internal sealed class ShaderValue
{
    private static long _lastStamp;

    private float[] _numbers = new float[4];
    private int _length;

    public bool IsSet { get; set; }

    public Texture? Texture { get; set; }

    /// <summary>Differs for every value and every change, so that a program can tell what it holds already.</summary>
    public long Stamp { get; private set; } = ++_lastStamp;

    public ReadOnlySpan<float> Numbers => _numbers.AsSpan(0, _length);

    public Vector4 Vector => new(_numbers);

    public void Set(ReadOnlySpan<float> numbers)
    {
        if (numbers.SequenceEqual(Numbers))
        {
            return;
        }

        if (numbers.Length > _numbers.Length)
        {
            _numbers = new float[Math.Max(numbers.Length, _numbers.Length * 2)];
        }

        _numbers.AsSpan(0, 4).Clear();
        numbers.CopyTo(_numbers);
        (_length, Stamp) = (numbers.Length, ++_lastStamp);
    }
}

/// <summary>The blocks in which a draw looks for a value, the first one winning; after them come the global values.</summary>
internal readonly record struct ValueChain(PropertyBlock? First, PropertyBlock? Second, PropertyBlock? Third, PropertyBlock? Fourth)
{
    public ShaderValue? Find(int id) =>
        First?.Find(id) ?? Second?.Find(id) ?? Third?.Find(id) ?? Fourth?.Find(id) ?? Shader.Globals.Find(id);
}
