/*
 * Hangs six cards in a row on a canvas and stands a figure on each, with one change to how it is
 * drawn. Looks ties each name and figure to the action that makes the change, and Open applies it
 * once the model exists. Draw order is kept by numbers: the model has 1 and the label 2.
 */
namespace Vexmoor.Workbench;

/// <summary>Figures on cards, between the card and its text, in each of the looks that the game gives them.</summary>
public sealed class ModelsInPanelsScene : GalleryScene
{
    private const float UnitsPerField = 102;

    private static readonly (string Name, string Figure, Action<ModelRenderer> Change)[] Looks =
    [
        ("Plain", "acorn-1", static _ => { }),
        ("Team colour", "kestrel-2", static model => model.TeamColor = Color.Parse("#f0505a")),
        ("Flash", "dolmen-1", static model => model.Flash = 0.5f),
        ("Fade", "heather-3", static model => model.Fade = 0.5f),
        ("Tint", "cinder-1", static model => model.Material.Values.SetColor("_MainColor", Color.Parse("#80c0ff"))),
        ("Blinking", "pike-2", static model => model.Material.Shader = Shader.Find(ModelMaterials.ShaderName + "_alpha_by_time")!),
    ];

    protected internal override void Open()
    {
        StageProps.SetGrade(StageProps.UsualGrade);
        StageProps.ShowPlace("town");
        Transform canvas = StageProps.ShowCanvas().Transform;
        var middle = new Vector2(0.5f);
        foreach ((int i, (string name, string figure, Action<ModelRenderer> change)) in Looks.Index())
        {
            Image card = SceneObject.CreateRect(name, canvas).AddComponent<Image>();
            // Five pictures serve six looks, so the last card uses card-q0 again.
            card.Sprite = Assets.Load<Sprite>($"card-q{i % 5}");
            // Cards are 180 wide and 200 apart, so x runs from -500 to 500 about the middle.
            card.RectTransform.Place(middle, middle, new Vector2(200 * i - 500, 0), new Vector2(180, 250));

            var stand = new SceneObject("Stand", card.Transform) { Layer = Layers.UI };
            stand.Transform.LocalPosition = new Vector3(0, -60, -100);
            stand.Transform.LocalRotation = Quaternion.Euler(-24, 0, 0);
            // UnitsPerField is the scale here: the canvas is laid out in hundreds of units, and an
            // unscaled model would be tiny on it.
            ModelRenderer model = StageProps.ShowModel($"figure/{figure}-close", default, 18, UnitsPerField, stand.Transform);
            model.SortingOrder = 1;
            change(model);

            Text label = StageProps.ShowLabel(name, card.Transform, 22);
            label.RectTransform.Place(middle, middle, new Vector2(0, -80), new Vector2(180, 30));
            // Only a canvas of its own gives the label a sorting order apart from the card's,
            // which keeps the text in front of the figure.
            Canvas front = label.SceneObject.AddComponent<Canvas>();
            (front.OverrideSorting, front.SortingOrder) = (true, 2);
        }
    }
}
