namespace Vexmoor.ContentBuilder.Tests;

public class MotionSetBuilderTests
{
    [Theory]
    [InlineData("acorn", "attack03", 0.8f, 0.48f, MotionEnd.Return)]
    [InlineData("mossback", "attack01", 0.7f, 0.3f, MotionEnd.Return)]
    [InlineData("mossback", "run", 0.84f, 0, MotionEnd.Loop)]
    [InlineData("mossback", "jump", 0.84f, 0, MotionEnd.Return)]
    [InlineData("acorn", "catch", 2, 0, MotionEnd.Loop)]
    [InlineData("acorn", "upgrade", 1.3f, 0, MotionEnd.Return)]
    [InlineData("acorn", "death", 1.1f, 0, MotionEnd.Hold)]
    public void TheGamesNamesPlayTheFiguresOwnClips(string piece, string name, float length, float mark, MotionEnd end)
    {
        ModelMotion motion = Build(piece).Single(motion => motion.Name == name);

        Assert.Equal((length, mark, end), (motion.Length, motion.Mark, motion.End));
    }

    [Fact]
    public void AFigureRestsInIdleAndSaysWhenItLands()
    {
        List<ModelMotion> motions = Build("mossback");

        Assert.Equal("idle", motions[0].Name);
        Assert.Equal([("born_down", 0.26f), ("jump_down", 0.42f)], motions.Where(m => m.Event != "").Select(m => (m.Event, m.EventTime)));
    }

    private static List<ModelMotion> Build(string piece) =>
        new MotionSetBuilder(
            Recipes.Figures, Recipes.Figures["pieces"].Items().Single(recipe => recipe.Field("id").Text() == piece)).Build();
}
