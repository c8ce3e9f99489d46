/*
 * Lays out single parts of the fight's picture on one place, most of them on fields below `_root`,
 * and the trails on a canvas. `Open` prepares the camera first, for outlines and for the HUDs,
 * then adds the bars, the looks of figures, the avatar and the things on the ground. What passes
 * quickly, such as numbers and trails, is started by `Repeat` once at once and then again at a
 * fixed interval, so it can be watched live as well as photographed.
 */
namespace Vexmoor.Workbench;

/// <summary>
/// The small parts of a fight's picture, each in its states: bars, numbers, looks of a figure, what lies on the ground, trails.
/// </summary>
public sealed class FightPartsScene : GalleryScene
{
    private const float HpPerDivision = 400, RepeatSeconds = 1.5f;

    /// <summary>
    /// Each entry becomes one figure with a bar, from column 1 rightwards in row 5. The last two
    /// have equal values and differ only in side, to compare the colours for the colour-blind.
    /// </summary>
    private static readonly (UnitHudValues Values, EffectSide Side, bool IsColorBlind)[] Bars =
    [
        (new(900, 900, MaxMp: 100), EffectSide.Own, false), (new(1500, 2000, 500, 60, 100), EffectSide.Own, false),
        (new(700, 3500, 0, 100, 100), EffectSide.Other, false), (new(9000, 12000), EffectSide.Other, false),
        (new(900, 1300, 0, 30, 100), EffectSide.Own, true), (new(900, 1300, 0, 30, 100), EffectSide.Other, true),
    ];

    private Transform _root = null!;

    /// <summary>
    /// Shorter than `RepeatSeconds`, so a picture catches the first numbers and trails on their
    /// way, before the second batch starts.
    /// </summary>
    protected internal override float SettleSeconds => 0.35f;

    protected internal override void Open()
    {
        StageProps.SetGrade(StageProps.UsualGrade);
        Camera camera = StageProps.ShowPlace("moor").Camera;
        // The outline has two halves: this component on the camera and the target component that
        // `ShowLooks` puts on its first figure.
        camera.SceneObject.AddComponent<OutLineCameraComponent>();
        HudManager.CameraNode = camera.Transform;
        _root = new SceneObject("Parts").Transform;
        ShowBars();
        ShowLooks();
        ShowAvatar();

        GameObjectPoolMgr.Alloc("Battle/GroundEquipment", Field(1, 0))!.GetComponentInChildren<Text>()!.Value = "Fair Sword";
        GameObjectPoolMgr.Alloc(ResourceConfigAttribute.GetResouceKey<FXArrowLine>(), _root)!.GetComponent<FXArrowLine>()!
            .Open(Field(3, 0), Field(6, 0));
        Transform screen = StageProps.ShowCanvas().Transform;
        // Called directly because the repeating call waits 1.5 seconds first, which is later than
        // the picture.
        Repeat(screen);
        _root.InvokeRepeating(() => Repeat(screen), RepeatSeconds, RepeatSeconds);
    }

    /// <summary>
    /// Makes a new holder on each call, so things placed on the same field don't share a parent.
    /// </summary>
    private Transform Field(int column, int row)
    {
        Transform field = new SceneObject("Field", _root).Transform;
        field.LocalPosition = StageProps.FieldAt(column, row);
        return field;
    }

    private void Repeat(Transform screen)
    {
        // Matched to `FloatTexts.All` by position, so a key added there needs a text here too, or
        // the index runs out of range. The numbers stand 1.3 apart, starting at x = -3.9.
        string[] texts = ["88", "130", "740", "214!", "+61", "Miss"];
        foreach ((int index, string key) in FloatTexts.All.Index())
        {
            FloatText.Begin(key, texts[index], _root, new Vector3(1.3f * index - 3.9f, 1.5f, 1.5f));
        }

        FXMoveTrail.Create<FXEquipMoveInWavehouse>(screen, new Vector3(-300, -200, 0), new Vector3(-600, -50, 0));
        FXMoveTrail.Create<FXRemoveBattleToStore>(screen, new Vector3(300, -200, 0), new Vector3(600, -320, 0));
    }

    private void ShowBars()
    {
        foreach ((int index, (UnitHudValues values, EffectSide side, bool isColorBlind)) in Bars.Index())
        {
            Transform field = Field(index + 1, 5);
            GameObjectPoolMgr.Alloc($"role/prefabs/h003:h003s{index % 3 + 1}", field);
            UnitHud hud = GameObjectPoolMgr.Alloc(UnitHud.Key, field)!.GetComponent<UnitHud>()!;
            hud.ShowHeight(1.5f);
            // Stars and model run 1, 2, 3, 1, 2, 3 over the six bars, in step with the model's
            // name above.
            hud.ShowStars(index % 3 + 1);
            hud.ShowSide(side, isColorBlind);
            hud.DecCD.SetValue(index == 1 ? 0.4f : 0);
            // Shown full first and then with the real values, so that the bar has a loss to show:
            // the second one drops from 2000 to 1500. The other order would end with full bars.
            hud.ShowValues(values with { Hp = values.MaxHp }, HpPerDivision);
            hud.ShowValues(values, HpPerDivision);
        }
    }

    private void ShowLooks()
    {
        // Eight figures, h201 to h208, in columns 0 to 7 of row 3.
        SceneObject[] called =
            [.. Enumerable.Range(1, 8).Select(n => GameObjectPoolMgr.Alloc($"role/prefabs/h20{n}:h20{n}s1", Field(n - 1, 3))!)];
        called[0].AddComponent<OutLineTargetComponent>();
        GameObjectPoolMgr.Alloc("role/prefabs/h009:h009s2", Field(7, 1))!.GetComponent<RoleEntityPerformer>()!
            .Rmc.AddModify(RmmAlpha.Default);
    }

    private void ShowAvatar()
    {
        Transform field = Field(-2, 2);
        SceneObject avatar = GameObjectPoolMgr.Alloc("role/prefabs/p003:p003_q1", field)!;
        ChessPlayerHud hud = GameObjectPoolMgr.Alloc(ChessPlayerHud.Key, field)!.GetComponent<ChessPlayerHud>()!;
        // Set as a world position after the HUD has its parent, so it sits at the avatar's own HUD
        // node whatever the field's place is.
        hud.Transform.Position = avatar.GetComponent<ActorModelBinder>()!.HudNode!.Position;
        hud.ShowShare(0.6f);
    }
}
