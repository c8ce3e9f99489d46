namespace Vexmoor.Client;

/// <summary>Makes the objects of the prototype from the game's templates and figures.</summary>
public static class GameEditorHelp
{
    public const string EditorPath = "Assets/EditorScene/EditorResources/";
    public const string ResourcesPath = "Assets/ArtResources/";

    public static ChessElement CreatChessElement(SceneObject template)
    {
        SceneObject cell = template.Clone();
        cell.Name = nameof(ChessElement);
        cell.SetActive(true);
        return cell.AddComponent<ChessElement>();
    }

    public static ChessTableControl CreatChessTable() =>
        Assets.Load<Template>("Developer/ChessTable")!.Instantiate().GetComponent<ChessTableControl>()!;

    /// <summary>The key of the figure with an id such as "h001s1".</summary>
    public static string HeroKey(string id) => $"role/prefabs/{id.Split('s')[0]}:{id}";

    /// <summary>None for an unknown id.</summary>
    public static HeroControl? CreatHero(string id)
    {
        if (!EngineResLoader.Exists<Template>(HeroKey(id)))
        {
            return null;
        }

        var hero = new SceneObject(id);

        // Figures look to -z, and a hero to +z.
        SkinUtility.LoadAndInstantiate(HeroKey(id), 0, hero.Transform)!.Transform.LocalEulerAngles = new Vector3(0, 180, 0);
        return hero.AddComponent<HeroControl>();
    }

    public static SceneObject? CreatSceneSkin(string id, Transform parent) => Assets.Load<Template>("Developer/" + id)?.Instantiate(parent);

    public static void SetSelectMat(Renderer renderer, string materialName) =>
        renderer.SharedMaterial = Assets.Load<Material>("Materials/" + materialName);
}
