/*
 * Runs real matches through `ShownSkirmish`, either to watch one fighter live or to film a page of
 * them. For a page, `ShowState` starts a match per fighter, lets `Film` steer it to an attack or a
 * skill and take its pictures, and leaves the match before the next begins. `ShowSheet` then lays
 * out all of `_pictures` by index alone, so each fighter must add exactly one row of them. Each
 * state begins with `Close`, since the last state's match and textures would otherwise remain.
 */
namespace Vexmoor.Workbench;

/// <summary>Each piece and beast in a real fight under its own name, and pages of film strips of their attacks and skills.</summary>
public sealed class FightersScene : GalleryScene
{
    private const int Rows = 6, CellWidth = 250, CellHeight = 220;
    private const string Friend = "dew@2.2", Foes = "brook:2@3.3,acorn:2@2.2,wick:2@5.2", Attacks = "attacks", Skills = "skills";

    /// <summary>Shares of an attack's time, and seconds after a skill's wind-up has begun.</summary>
    private static readonly float[] AttackMoments = [0.2f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.95f], SkillMoments =
        [0.25f, 0.47f, 0.62f, 0.8f, 1.05f, 1.4f, 2];

    /// <summary>
    /// Put on everybody but the filmed fighter, who then is the only one to walk and strike.
    /// </summary>
    private static readonly EntityAbnormityType[] Bystander = [EntityAbnormityType.PauseMove, EntityAbnormityType.PauseAttack];

    private readonly List<RenderTexture> _pictures = [];
    private SceneObject? _sheet;

    protected internal override bool IsSampleSheet => true;

    protected internal override bool IsSlowToCheck => true;

    protected internal override IEnumerable<string> MoreStates => [.. Fighters, .. Pages.Select(page => page.Name)];

    private static IEnumerable<string> Fighters =>
        FigureList.Read("pieces").Concat(FigureList.Read("monsters")).Select(figure => figure.Id);

    /// <summary>
    /// Chunks of six fighters, named "attacks-1", "attacks-2" and so on, then the same fighters
    /// again as "skills-1" onwards. `ShowState` tells the kind by the start of the name.
    /// </summary>
    private static IEnumerable<(string Name, string[] Fighters)> Pages =>
        from kind in new[] { Attacks, Skills } from page in Fighters.Chunk(Rows).Index() select ($"{kind}-{page.Index + 1}", page.Item);

    protected internal override (int Width, int Height) ShotSize => (SkillMoments.Length * CellWidth, Rows * CellHeight);

    /// <summary>Tamers with their pets, and Sylvans who leave bushes.</summary>
    public void Called()
    {
        Close();
        ShownSkirmish.Start("acorn@3.3,thorn@4.3", "cairn,piper,pond:2,toadstool,stag:3,nanny", Seed);
    }

    protected internal override void Open()
    {
        Boot.Launch();
        RenderLevelManager.Instance.Apply(RenderLevel.VeryHigh);
    }

    protected internal override void ShowState(string state)
    {
        Close();
        // A name that is no page gives a default tuple with null fighters and is taken as the id
        // of one fighter, whose mana is filled so that its skill needn't wait for it.
        if (Pages.FirstOrDefault(page => page.Name == state).Fighters is not { } fighters)
        {
            FillMana(Start(state));
            return;
        }

        foreach (string fighter in fighters)
        {
            Film(Start(fighter), isSkill: state.StartsWith(Skills, StringComparison.Ordinal));
            WatchedMatch.Leave();
        }

        ShowSheet(fighters);
    }

    protected internal override void Close()
    {
        WatchedMatch.Leave();
        _sheet?.DestroyNow();
        _pictures.ForEach(picture => picture.DestroyNow());
        _pictures.Clear();
    }

    private static void FillMana(Entity fighter) => fighter.Unit!.MpAttr.SetBaseValue(fighter.Unit.MpAttr.MaxValue, null!);

    /// <summary>It winds up, or, where it never casts, an effect that bears its name is playing.</summary>
    private static bool ShowsSkill(Entity fighter) => fighter.Unit!.MpAttr.MaxValue > 0
        ? fighter.Skill?.Skills.Exists(skill => skill.State == SkillState.PreCast) == true
        : fighter.BattleArea.Art.ArtRoot.SceneObject.GetComponentsInChildren<EffectPlayer>()
            .Exists(effect => effect.Name == $"{fighter.Res.Name}-hit");

    private Entity Start(string fighter) => ShownSkirmish.Start($"{fighter}@3.3,{Friend}", Foes, Seed);

    /// <summary>Waits for the first attack; for a skill then for the cast, as long as one can be expected.</summary>
    private void Film(Entity fighter, bool isSkill)
    {
        BattleArea board = fighter.BattleArea;
        // These marks go on before any time passes: the fighter has to outlive the filming, and
        // nobody may cast before the first attack has come.
        fighter.Abnormity.Add(EntityAbnormityType.IgnoreDecHpDeath);
        board.UnitList.ForEach(unit => unit.Entity.Abnormity.Add(EntityAbnormityType.ForbidSkill));
        board.UnitList.FindAll(unit => unit.Entity != fighter).ForEach(unit => unit.Entity.Abnormity.Add(Bystander));
        // Every wait in here has a limit in board time, so a fighter that never attacks is still
        // filmed and its row on the sheet is filled.
        WatchedMatch.RunUntil(() => fighter.WeaponCtrl!.CurrentWeapon!.IsAttacking || board.RunTimeMs > 5000);
        if (isSkill)
        {
            // All later limits count from this moment and not from the end of the wait before. If
            // it is 1200, the waits end at 2700, 6200 and 8200 at the latest.
            int asked = board.RunTimeMs;
            WatchedMatch.RunUntil(() => ShowsSkill(fighter) || board.RunTimeMs > asked + 1500);
            // Everyone loses a quarter of their health, without dying of it, before the fighter
            // alone is allowed to cast and gets full mana.
            board.UnitList.ForEach(unit => unit.ReduceHp(unit.HpAttr.Value / 4, canDeath: false, null!));
            fighter.Abnormity.Remove(EntityAbnormityType.ForbidSkill);
            FillMana(fighter);
            WatchedMatch.RunUntil(() => ShowsSkill(fighter) || board.RunTimeMs > asked + 5000);
            if (!ShowsSkill(fighter) && fighter.Unit!.MpAttr.MaxValue > 0)
            {
                // It may be waiting for a friend to fall.
                board.UnitList.Find(unit => unit.Entity != fighter && unit.Entity.CampId == fighter.CampId)
                    ?.GoDie(DeathReason.Logic, fighter);
                WatchedMatch.RunUntil(() => ShowsSkill(fighter) || board.RunTimeMs > asked + 7000);
            }
        }

        Camera camera = BattleCamera.Instance.Cam;
        Vector3 middle = board.Art.ArtRoot.TransformPoint(new Vector3(4, 0.9f, isSkill ? 4.3f : 4));
        // An attack's length is the inverse of its speed: at 0.8 attacks a second it lasts 1.25
        // seconds, and the share 0.2 is pictured at 0.25 seconds. Skill moments are seconds
        // already and aren't scaled.
        float passed = 0, attackSeconds = 1 / FixedMath.FixToFloat(fighter.Attr.GetAttrValue(AttrType.AttackSpeed));
        foreach (float moment in isSkill ? SkillMoments : AttackMoments.Select(share => share * attackSeconds))
        {
            // Moments count from the start, but the clock takes steps, hence the difference. The
            // camera is placed again after each step, as time passing in the match may have moved
            // it.
            Application.AdvanceUnseen(moment - passed);
            passed = moment;
            (camera.Transform.Position, camera.FieldOfView) = (middle - camera.Transform.Forward * 20, isSkill ? 12 : 7.5f);
            _pictures.Add(new RenderTexture(CellWidth, CellHeight, samples: Quality.Samples));
            camera.RenderTo(_pictures[^1]);
        }
    }

    private void ShowSheet(string[] fighters)
    {
        _sheet = StageProps.ShowCanvas().SceneObject;
        // Anchors are shares of the sheet, a seventh wide and a sixth high. Picture 9 becomes row
        // 1, column 2; rows are counted from below for the corner, so row 0 starts at 5/6.
        var cell = new Vector2(1f / SkillMoments.Length, 1f / Rows);
        foreach ((int index, RenderTexture picture) in _pictures.Index())
        {
            (int row, int column) = Math.DivRem(index, SkillMoments.Length);
            RawImage image = SceneObject.CreateRect("Cell", _sheet.Transform).AddComponent<RawImage>();
            image.Picture = picture;
            Vector2 corner = cell * new Vector2(column, Rows - 1 - row);
            image.RectTransform.Place(corner, corner + cell, default, new Vector2(-1));
            // One label per row, on its first picture. `fighters[row]` fits because the pictures
            // were added in the same order as the fighters.
            if (column == 0)
            {
                StageProps.ShowLabel(fighters[row], image.Transform, 14)
                    .RectTransform.Place(Vector2.UnitY, Vector2.One, new Vector2(0, -10), new Vector2(0, 20));
            }
        }
    }
}
