/*
 * Compiles one variant of a shader's text into a device program and feeds it the values of each
 * draw. Compile attaches both stages and links them; only if that succeeds does the constructor
 * ask the driver which uniforms there are and give each texture its unit. Use then makes the
 * program current and walks that list, looking values up by id. SetInstances writes to the program
 * in use, so Use has to come before it.
 */
using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>One compiled variant of a shader. It remembers the values it holds and is only sent those that changed.</summary>
internal sealed class ShaderProgram
{
    private static readonly float[] Zeros = new float[16];

    private readonly uint _handle;
    private readonly Uniform[] _uniforms;
    private readonly int _instanceRange;

    private ShaderProgram(uint handle)
    {
        GL gl = Graphics.Gl;
        // A uniform call changes the program in use, so this one must be current before the
        // samplers get their units below.
        DeviceState.UseProgram(_handle = handle);
        _instanceRange = gl.GetUniformLocation(handle, "_InstanceRange");
        var uniforms = new List<Uniform>();
        int units = 0;
        for (uint i = 0u; i < gl.GetProgram(handle, GLEnum.ActiveUniforms); i++)
        {
            // The driver reports an array as "_Array[0]". Without the bracket the name is the one
            // that ShaderSource declares, and its location is still that of the first element.
            string name = gl.GetActiveUniform(handle, i, out int size, out UniformType type).Split('[')[0];
            var uniform = new Uniform { Id = ShaderIds.Of(name), Location = gl.GetUniformLocation(handle, name), Type = type, Size = size };
            if (type == UniformType.SamplerBuffer)
            {
                gl.Uniform1(uniform.Location, DeviceState.InstanceUnit);
                continue;
            }

            if (type is UniformType.Sampler2D or UniformType.Sampler2DShadow)
            {
                // Each texture of an array is a value of its own, named "_Array[2]".
                for (int index = 0; index < size; index++)
                {
                    string element = size == 1 ? name : $"{name}[{index}]";
                    gl.Uniform1(gl.GetUniformLocation(handle, element), units);
                    // Units count up over all textures: after a single texture at unit 0, an array
                    // of three takes units 1, 2 and 3.
                    uniforms.Add(uniform with { Id = ShaderIds.Of(element), Unit = units++ });
                }

                continue;
            }

            if (uniform.Location != _instanceRange)
            {
                uniforms.Add(uniform);
            }
        }

        _uniforms = [.. uniforms];
    }

    public static ShaderProgram? Compile(ShaderSource source, string defines)
    {
        GL gl = Graphics.Gl;
        uint handle = gl.CreateProgram();
        string errors = Attach(handle, ShaderType.VertexShader, source.VertexText(defines))
            + Attach(handle, ShaderType.FragmentShader, source.FragmentText(defines));
        gl.LinkProgram(handle);
        // A stage that failed to compile makes the link fail too, so this one test covers both.
        if (gl.GetProgram(handle, GLEnum.LinkStatus) != 0)
        {
            return new ShaderProgram(handle);
        }

        Log.Error($"The shader '{source.Name}' does not compile.\n{defines}{errors}{gl.GetProgramInfoLog(handle)}");
        gl.DeleteProgram(handle);
        return null;
    }

    public void Use(in ValueChain values, PropertyBlock defaults)
    {
        DeviceState.UseProgram(_handle);
        foreach (ref Uniform uniform in _uniforms.AsSpan())
        {
            // The draw's blocks win over the global values, which ValueChain asks last, and those
            // win over the shader's own defaults.
            ShaderValue? value = values.Find(uniform.Id) ?? defaults.Find(uniform.Id);
            if (uniform.Unit >= 0)
            {
                Texture texture = value?.Texture is { IsDrawable: true } drawable ? drawable : Texture2D.White;
                // Bound at every use, whatever the stamp, because other programs bind their
                // textures to the same units.
                DeviceState.BindTexture(uniform.Unit, texture.Prepare());
            }
            else if (uniform.Stamp != (value?.Stamp ?? 0))
            {
                uniform.Stamp = value?.Stamp ?? 0;
                Send(uniform, value is null ? Zeros : value.Numbers);
            }
        }
    }

    /// <summary>Says where the next draw's instances start in the instance buffer, and how many vectors each has.</summary>
    public void SetInstances(int first, int stride) => Graphics.Gl.Uniform2(_instanceRange, first, stride);

    private static string Attach(uint program, ShaderType stage, string text)
    {
        GL gl = Graphics.Gl;
        uint shader = gl.CreateShader(stage);
        gl.ShaderSource(shader, text);
        gl.CompileShader(shader);
        string errors = gl.GetShaderInfoLog(shader);
        gl.AttachShader(program, shader);
        gl.DeleteShader(shader);
        return errors;
    }

    private static void Send(in Uniform uniform, ReadOnlySpan<float> numbers)
    {
        GL gl = Graphics.Gl;
        int width = uniform.Type switch
        {
            UniformType.FloatVec2 => 2,
            UniformType.FloatVec3 => 3,
            UniformType.FloatVec4 => 4,
            UniformType.FloatMat4 => 16,
            _ => 1,
        };
        // Whole elements only, and no more than the shader has: 12 numbers for a vec4 array of 8
        // give 3 elements, 4 numbers for a vec3 give 1 and leave the last unused, 2 numbers for a
        // vec4 give 0 and nothing is sent.
        uint count = (uint)Math.Min(uniform.Size, numbers.Length / width);
        if (count == 0)
        {
            return;
        }

        switch (width)
        {
            case 16:
                gl.UniformMatrix4(uniform.Location, count, false, numbers);
                break;
            case 4:
                gl.Uniform4(uniform.Location, count, numbers);
                break;
            case 3:
                gl.Uniform3(uniform.Location, count, numbers);
                break;
            case 2:
                gl.Uniform2(uniform.Location, count, numbers);
                break;
            case 1 when uniform.Type == UniformType.Float:
                gl.Uniform1(uniform.Location, count, numbers);
                break;
            default:
                gl.Uniform1(uniform.Location, (int)numbers[0]);
                break;
        }
    }

    private struct Uniform()
    {
        public int Id;
        public int Location;
        public int Size;
        public UniformType Type;
        public int Unit = -1;
        /// <summary>
        /// Stamps of values start at 1, and 0 means no value. -1 differs from both, so the first
        /// Use sends in either case.
        /// </summary>
        public long Stamp = -1;
    }
}
