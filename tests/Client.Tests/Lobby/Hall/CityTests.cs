/*
 * Drives the city manager through loading, refusing and unloading scenes, and checks the layers
 * and the avatar that a loaded scene brings. Load records each answer in _answers as the scene
 * name and whether it stands, so the tests can check the order of answers as well as their
 * content. A load is finished only by frames, which is why the tests run Frames before they look
 * at layers or the avatar.
 */
namespace Vexmoor.Client.Tests;

public sealed class CityTests : WindowTest
{
    private const string Moor = "Scene_2_0_Hall", Snow = "Scene_2_3_Hall";

    private readonly List<string> _answers = [];

    private static MainCityManager City => MainCityManager.Instance;

    [Fact]
    public void ASecondLoadIsRefusedAtOnceAndTheFirstGoesOn()
    {
        Load(Moor);
        Load(Snow);
        Assert.Equal([$"{Snow} False"], _answers);

        Frames(2);
        Assert.Equal($"{Moor} True", _answers[^1]);
        Assert.True(CityMain.IsVisable && CityModelCamera.IsVisable);

        Load(Snow);
        Frames(2);
        Assert.Equal((Snow, 3), (City.CurrentSence, _answers.Count));
        // The third load replaces Moor, so a single hall scene may remain.
        Assert.Single(Scene.Loaded, scene => scene.Name.EndsWith("_hall", StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public void AnUnloadCancelsALoadAndFreesTheLoaderAtOnce()
    {
        Load(Moor);
        City.UnloadSence(() => _answers.Add("unloaded"));
        Assert.Null(CityMain.Instance);

        Load(Snow);
        Frames(5);
        // The cancelled load is answered before the unload, and Snow is accepted without a frame
        // between.
        Assert.Equal([$"{Moor} False", "unloaded", $"{Snow} True"], _answers);
    }

    [Fact]
    public void LayersThatAreMovedTogetherAllArriveAndComeBack()
    {
        Load(Moor);
        Frames(2);
        SceneObject screen = Make("""
            <CityMoveOffset duration="0.5"><contexMoves>
              <item rootName="CityBackSky" moveX="100"/><item rootName="CityBackIsland" moveX="-250"/>
            </contexMoves></CityMoveOffset>
            """);
        Frames(40);
        // Moves of 100 and -250 arrive as positions 1 and -2.5, a hundredth of the value in the
        // markup.
        Assert.Equal((1f, -2.5f), (XOf("CityBackSky"), XOf("CityBackIsland")));

        screen.DestroyNow();
        Frames(40);
        Assert.Equal((0f, 0f), (XOf("CityBackSky"), XOf("CityBackIsland")));
    }

    [Fact]
    public void TheAvatarIsKeptForTheSamePathAndRestsBetweenReactions()
    {
        const string Fox = "role/prefabs/p002:p002_q2";
        Util.OperateCD.RemoveOperate(Fox);
        Load(Moor);
        Frames(2);
        CityBackModel layer = CityMain.BackModel!;
        layer.InitUI(new UIContex(Fox));
        SceneObject model = layer.CharacterObj!;
        Animator animator = model.GetComponent<Animator>()!;
        Frames();
        Assert.Equal("born", animator.CurrentState!.Name);

        Frames(50, 0.1);
        layer.InitUI(new UIContex(Fox));
        // This click leaves the avatar idle, while the same click after RemoveOperate starts a
        // reaction: the entry kept under the path holds reactions back.
        layer.OnPointerClick();
        Frames(20);
        Assert.Equal((model, "idle"), (layer.CharacterObj, animator.CurrentState!.Name));

        Util.OperateCD.RemoveOperate(Fox);
        layer.OnPointerClick();
        Frames(20);
        Assert.Contains(animator.CurrentState!.Name, layer.CfgAnimNames);
        Frames(40, 0.1);
        Assert.Equal("idle", animator.CurrentState!.Name);
    }

    private static float XOf(string layer) => CityMain.GetCityBackManager(layer)!.Transform.LocalPosition.X;

    private void Load(string name) => City.SetSceneSync(name, stands => _answers.Add($"{name} {stands}"), LoadSceneType.CityBackModel);
}
