/*
 * Puts four pieces on a board and lays the template's parts over them. The grade and the place are
 * set before the page is loaded; ShowPiece then adds a figure with its bar and returns its nodes,
 * from which Open takes the two ends of the link.
 */
namespace Vexmoor.Workbench;

/// <summary>Ranges, links, bars and rigs as they look on a board.</summary>
public sealed class ScenePartsScene() : CardsScene("OnBoard")
{
    protected internal override void Open()
    {
        StageProps.SetGrade(StageProps.UsualGrade);
        StageProps.ShowPlace("moor");
        base.Open();
        ShowPiece("kestrel-2", 2, 2, isOwn: true, health: 0.9f);
        ShowPiece("cinder-1", 3, 5, isOwn: false, health: 0.35f);
        LineRendererBinder link = Find<LineRendererBinder>("Link");
        link.SetStart(ShowPiece("heather-2", 5, 1, isOwn: true, health: 0.6f).BodyNode);
        link.SetEnd(ShowPiece("dolmen-1", 6, 5, isOwn: false, health: 1).BodyNode);
    }

    private static ActorModelBinder ShowPiece(string figure, int column, int row, bool isOwn, float health)
    {
        // Own pieces are turned by 180 degrees and foes by 0, so the sides face each other.
        ModelRenderer piece = StageProps.ShowPiece(figure, StageProps.FieldAt(column, row), isOwn, isOwn ? 180 : 0);
        ActorModelBinder nodes = piece.SceneObject.AddComponent<ActorModelBinder>();
        SceneObject bar = Assets.Load<Template>("Gallery/Scene/HeadUpBar")!.Instantiate(nodes.HudNode);
        bar.AddComponent<FaceToCamera>();
        Mesh3DSprite fill = bar.Transform.FindDescendant("Health")!.GetComponent<Mesh3DSprite>()!;
        string colors = isOwn ? "battle.ownHealth" : "battle.foeHealth";
        fill.ImageColor = Theme.Color(colors + ".0");
        fill.BottomColor = Theme.Color(colors + ".1");
        // The colours were changed after the bar was made, so its mesh is marked to be built
        // again.
        fill.WantRebuild = true;
        // Mana runs against health to vary the bars: 0.9 health gives 0.3 mana. Health below 0.2
        // would push mana over 1.
        Fill(bar.Transform, health, mana: 1.2f - health);
        return nodes;
    }
}
