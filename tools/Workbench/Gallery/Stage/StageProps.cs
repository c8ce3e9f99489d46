namespace Vexmoor.Workbench;

/// <summary>Sets up places and figures for the scenes and measurements of the stage.</summary>
public static class StageProps
{
    /// <summary>Everything on.</summary>
    public const int UsualGrade = 4;

    public static Color FoeColor { get; } = Color.Parse("#f0505a");

    public static Vector3 FieldAt(int column, int row) => new(column - 3.5f, 0, row - 3.5f);

    /// <summary>Sets the engine as the game's quality levels do: grade 1 is its lowest.</summary>
    public static void SetGrade(int grade) => (Quality.Preset, Quality.MaximumShaderDetail) = (grade, grade <= 1 ? 100 : 200);

    /// <summary>Shows "place/<paramref name="name"/>" through a camera at its usual viewpoint.</summary>
    public static (Scenery Scenery, Camera Camera) ShowPlace(string name)
    {
        Scenery scenery = new SceneObject(name).AddComponent<Scenery>();
        scenery.Place = Assets.Load<Place>("place/" + name);
        return (scenery, ShowCamera(scenery));
    }

    /// <summary>A main camera at the usual viewpoint of a place.</summary>
    public static Camera ShowCamera(Scenery scenery)
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.IsMain = true;
        camera.NearClip = 0.5f;
        camera.FarClip = 260;
        camera.CullingMask = 1 << Layers.Default;
        scenery.Aim(camera);
        return camera;
    }

    public static Canvas ShowCanvas()
    {
        var canvas = SceneObject.CreateRect("Canvas");
        canvas.Layer = Layers.UI;
        return canvas.AddComponent<Canvas>();
    }

    public static Text ShowLabel(string value, Transform parent, float size)
    {
        Text label = SceneObject.CreateRect(value, parent).AddComponent<Text>();
        label.Value = value;
        label.FontSize = size;
        label.Weight = FontWeight.Bold;
        label.Align = Alignment.Center;
        label.Color = Color.White;
        label.SceneObject.AddComponent<Outline>().Width = 1.5f;
        return label;
    }

    /// <summary>Shows "figure/<paramref name="figure"/>" in the colour of its side.</summary>
    public static ModelRenderer ShowPiece(string figure, Vector3 position, bool isOwn = true, float yaw = 0, Transform? parent = null)
    {
        ModelRenderer piece = ShowModel("figure/" + figure, position, yaw, parent: parent);
        piece.TeamColor = isOwn ? piece.TeamColor : FoeColor;
        return piece;
    }

    public static ModelRenderer ShowModel(string name, Vector3 position, float yaw = 0, float size = 1, Transform? parent = null)
    {
        var model = new SceneObject(name, parent) { Layer = parent?.SceneObject.Layer ?? Layers.Default };
        model.Transform.LocalPosition = position;
        model.Transform.LocalRotation = Quaternion.Euler(0, yaw, 0);
        model.Transform.LocalScale = new Vector3(size);
        ModelRenderer renderer = model.AddComponent<ModelRenderer>();
        renderer.Model = Assets.Load<Model>(name);
        return renderer;
    }
}
