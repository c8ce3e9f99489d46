/*
 * Sets the small scene behaviours going on one template. Open loads the page first, as each Find
 * searches it, then starts the blinking, the link, the colours and the shadows. The flights begin
 * a moment later from StartFlights, and the repeating calls hang on the page's transform. The
 * shadow manager is shared beyond the page and is therefore destroyed in Close.
 */
namespace Vexmoor.Workbench;

/// <summary>The small behaviours of things in the scene: values, order, shadows, lines, flights and timers.</summary>
public sealed class SceneBehavioursScene() : CardsScene("Behaviours")
{
    private static readonly string[] Tints = ["lantern", "ember", "wisp"];

    /// <summary>
    /// Long enough for the flights, which start after 0.05 s, to be under way.
    /// </summary>
    protected internal override float SettleSeconds => 0.7f;

    protected internal override void Open()
    {
        base.Open();
        ObjectBlinker.AddBlink(Find("Blinking").SceneObject, interval: 0.3f, duration: 0);
        Page.Transform.StartRoutine(ObjectBlinker.DoBlink(interval: 0.45f, Find("Anchor").SceneObject));
        Find("Picture").GetComponent<MaterialModifier>()!.Apply();
        Find<LineRendererBinder>("Link").SetStart(Find("Anchor"));
        Find<LineRendererBinder>("Link").SetEnd(Find("Linked"));
        ShowOwnValues();
        ShowShadows();
        Page.Transform.Invoke(StartFlights, 0.05f);
    }

    /// <summary>
    /// The manager holds this page's light and shadows, which must not reach the next scene.
    /// </summary>
    protected internal override void Close() => LightShadow2DManager.DestroyInstance();

    private void ShowOwnValues()
    {
        var block = new PropertyBlock();
        block.SetColor("_Color", Theme.Color("heather"));
        // One block colours the whole group, whereas below each child gets its own values.
        Find<RendererGroup>("Group").SetPropertyBlock(block);
        // Tints are matched to children by index, so "Wrapped" needs at least as many children as
        // there are tints.
        foreach ((int index, string tint) in Tints.Index())
        {
            var values = RendererMpbWrapper.Get(Find("Wrapped").GetChild(index).SceneObject);
            values.SetProperty("_Color", Theme.Color(tint));
            // Properties are collected first and sent to the renderer together.
            values.Flush();
        }
    }

    private void ShowShadows()
    {
        LightShadow2DManager shadows = LightShadow2DManager.Instance;
        Light2D sun = Find<Light2D>("Sun");
        shadows.AddLight(sun);
        Page.GetComponentsInChildren<Shadow2D>().ForEach(shadows.AddShadow);
        Repeat(0, () =>
        {
            // Swings the light between -40 and 40 degrees, there and back in about 12.6 s. The
            // shadows are updated after it, so that they follow the new angle in the same frame.
            sun.Transform.LocalEulerAngles = new Vector3(35, 40 * MathF.Cos((float)Time.Now / 2), 0);
            shadows.Update();
        });
    }

    // The cards have their places only after the first layout.
    private void StartFlights()
    {
        Find("Bolts").SceneObject.SetActive(true);
        SpriteTable faces = Assets.Load<SpriteTable>("Sprites/Faces")!;
        Transform traveller = Find("Traveller"), shooter = Find("Shooter");
        // A figure of eight around the traveller, 110 to each side and 50 up and down. Steps 0 to
        // 48 make 49 points, the last on top of the first, which closes the path. The points are
        // worked out here, once, before the traveller moves; read inside the repeat, the centre
        // would drift with it.
        Vector3[] eight = [.. Enumerable.Range(0, 49).Select(step => step * MathF.Tau / 48)
            .Select(angle => traveller.Position + new Vector3(110 * MathF.Sin(angle), 50 * MathF.Sin(2 * angle), 0))];
        Repeat(2.3f, () => ObjectPathMover.StartMove(traveller.SceneObject, eight, speed: 280));
        Repeat(0.35f, () =>
        {
            SceneObject shot = Assets.Load<Template>("Scene/Spark")!.Instantiate(shooter);
            // Dressed right after it is made, as it comes from a template of the scene and must be
            // drawn with the page.
            Dress(shot).AddComponent<FaceToCamera>();
            TraceDestroyObject.StartTrace(shot, Find("Prey"), time: 0.8f);
        });
        Repeat(2, () =>
        {
            Find<SpriteRenderer>("Face").Sprite = faces.GetSprite(EngineRandom.Value < 0.5f ? "art/face-owl" : "art/face-fox");
            // Switched on in each round, in case the face has been switched off since the last.
            Find("Face").SceneObject.SetActive(true);
            Dress(AutoDestroyObject.Spawn("Scene/Fire", 1.5f, Find("Spawns"), default, new Vector3(96, 120, 1), Quaternion.Identity)!);
        });
    }

    /// <summary>
    /// Puts the object and its children on the UI layer at the page's depth, and returns it so that
    /// calls can be chained.
    /// </summary>
    private static SceneObject Dress(SceneObject added)
    {
        added.SetLayerRecursively(Layers.UI);
        added.SetRenderDepth("Default", 1);
        return added;
    }
}
