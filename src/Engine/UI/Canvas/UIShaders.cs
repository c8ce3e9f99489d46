namespace Vexmoor.Engine;

/// <summary>
/// What a graphic's own material can ask for. Every graphic is drawn by one shader, so that all of them share draw calls;
/// a material only switches it to grey, by its keyword, or to adding light, by its blend mode.
/// Only a software renderer at a weak grade, where pixels cost more than draw calls, has a second shader for large plain areas.
/// </summary>
public static class UIShaders
{
    public const string DefaultName = "UI/Default";
    public const string GrayKeyword = "UI_GRAY";

    internal static Material Default => field ??= CreateDefault();

    internal static Material PlainColor => field ??= CreatePlain(hasPicture: false);

    internal static Material PlainPicture => field ??= CreatePlain(hasPicture: true);

    internal static VertexLook LookOf(Material? material) => material is not { IsAlive: true }
        ? VertexLook.None
        : (material.HasKeyword(GrayKeyword) ? VertexLook.Gray : 0) | (material.State.Blend == BlendMode.Additive ? VertexLook.Additive : 0);

    private static Material CreatePlain(bool hasPicture)
    {
        var material = new Material("UI/Plain");
        material.SetKeyword("UI_PICTURE", hasPicture);
        return material;
    }

    private static Material CreateDefault()
    {
        var material = new Material(DefaultName);
        material.SetKeyword("UI_SOFTWARE", Graphics.DeviceName.Contains("llvmpipe"));
        return material;
    }
}
