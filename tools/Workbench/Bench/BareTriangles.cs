/*
 * Measures a floor for drawing cost with raw OpenGL. Prepare does all the costly work once: it
 * builds the shaders, uploads a grid through BindGrid and a blank texture, and leaves them bound.
 * The action it returns only clears the screen and issues one indexed draw, binding nothing
 * itself, so those bindings must still be current whenever it runs.
 */
using Silk.NET.OpenGL;

namespace Vexmoor.Workbench;

/// <summary>The least that drawing can cost: textured triangles that share their corners and cover the screen once, in one call.</summary>
internal static unsafe class BareTriangles
{
    private const int TextureSide = 256;

    /// <summary>
    /// Corners run from 0 to 1, so they serve unchanged as texture coordinates; for the position, 0
    /// becomes -1 and 1 becomes 1.
    /// </summary>
    private const string VertexText = """
        #version 330 core
        layout(location = 0) in vec2 place;
        out vec2 uv;
        void main() { uv = place; gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0); }
        """;

    private const string FragmentText = """
        #version 330 core
        uniform sampler2D picture;
        in vec2 uv;
        out vec4 result;
        void main() { result = texture(picture, uv); }
        """;

    /// <summary>Answers what draws one frame of them.</summary>
    public static Action Prepare(int triangles)
    {
        GL gl = Graphics.Gl;
        uint program = gl.CreateProgram();
        foreach ((ShaderType stage, string? text) in
            new[] { (ShaderType.VertexShader, VertexText), (ShaderType.FragmentShader, FragmentText) })
        {
            uint shader = gl.CreateShader(stage);
            gl.ShaderSource(shader, text);
            gl.CompileShader(shader);
            gl.AttachShader(program, shader);
        }

        gl.LinkProgram(program);
        gl.UseProgram(program);
        // Two triangles fill a cell, and rounding up ensures enough indices: 10 triangles give 3 x
        // 3 cells, or 18 triangles, of which the draw uses the first 10.
        BindGrid(gl, (int)MathF.Ceiling(MathF.Sqrt(triangles / 2f)));
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(GLEnum.Texture2D, gl.GenTexture());
        byte[] pixels = new byte[TextureSide * TextureSide * 4];
        gl.TexImage2D<byte>(GLEnum.Texture2D, 0, InternalFormat.Rgba8, TextureSide, TextureSide, 0,
            GLEnum.Rgba, GLEnum.UnsignedByte, pixels);
        // Only level 0 is uploaded, and the default minifying filter needs mipmaps, without which
        // the texture would be incomplete.
        gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureMinFilter, (int)GLEnum.Linear);
        Graphics.ForgetState();
        return () =>
        {
            Screen.Target.Clear(Color.Black);
            gl.DrawElements(GLEnum.Triangles, (uint)triangles * 3, GLEnum.UnsignedInt, null);
        };
    }

    private static void BindGrid(GL gl, int cells)
    {
        int side = cells + 1;
        Vector2[] corners = [.. Enumerable.Range(0, side * side).Select(i => new Vector2(i % side, i / side) / cells)];
        // Adding the row number skips the extra corner that ends each row: with 3 cells a side,
        // cell 3 starts at corner 4 and yields 4, 8, 9 and 4, 9, 5.
        int[] indices =
        [
            .. Enumerable.Range(0, cells * cells).Select(cell => cell + (cell / cells))
                .SelectMany(i => new[] { i, i + side, i + side + 1, i, i + side + 1, i + 1 }),
        ];
        gl.BindVertexArray(gl.GenVertexArray());
        gl.BindBuffer(GLEnum.ArrayBuffer, gl.GenBuffer());
        gl.BufferData<Vector2>(GLEnum.ArrayBuffer, corners, GLEnum.StaticDraw);
        // The vertex array records this binding, so it must be bound first.
        gl.BindBuffer(GLEnum.ElementArrayBuffer, gl.GenBuffer());
        gl.BufferData<int>(GLEnum.ElementArrayBuffer, indices, GLEnum.StaticDraw);
        gl.EnableVertexAttribArray(0);
        gl.VertexAttribPointer(0, 2, GLEnum.Float, false, 0, null);
    }
}
