/*
 * Checks the motions that MotionSetBuilder makes for figures from the game's recipes: their
 * length, mark and end, the events they raise, and that gestures start and finish at rest. Build
 * finds the figure by id in one list of the recipes and returns its motions.
 */
namespace Vexmoor.ContentBuilder.Tests;

public class MotionSetBuilderTests
{
    [Theory]
    [InlineData("acorn", "attack03", 0.8f, 0.48f, MotionEnd.Return)]
    [InlineData("mossback", "attack01", 0.7f, 0.3f, MotionEnd.Return)]
    [InlineData("mossback", "run", 0.84f, 0, MotionEnd.Loop)]
    [InlineData("mossback", "jump", 0.84f, 0, MotionEnd.Return)]
    [InlineData("acorn", "catch", 0.9f, 0, MotionEnd.Loop)]
    [InlineData("acorn", "upgrade", 1.3f, 0, MotionEnd.Return)]
    [InlineData("acorn", "death", 1.1f, 0, MotionEnd.Hold)]
    public void TheGamesNamesPlayTheFiguresOwnClips(string piece, string name, float length, float mark, MotionEnd end)
    {
        ModelMotion motion = Build(piece).Single(motion => motion.Name == name);

        // The numbers are compared exactly, without a tolerance.
        Assert.Equal((length, mark, end), (motion.Length, motion.Mark, motion.End));
    }

    [Fact]
    public void AFigureRestsInIdleAndSaysWhenItLands()
    {
        List<ModelMotion> motions = Build("mossback");

        // The position matters here: idle has to be the first motion in the list.
        Assert.Equal("idle", motions[0].Name);
        // Motions without an event have an empty string there and are left out. The rest must come
        // in this order.
        Assert.Equal([("born_down", 0.26f), ("jump_down", 0.42f)], motions.Where(m => m.Event != "").Select(m => (m.Event, m.EventTime)));
    }

    /// <summary>They play again and again all match long, so whatever differs from rest at their ends is seen as a jerk.</summary>
    [Theory]
    [InlineData("pieces", "acorn", "excite")]
    [InlineData("pieces", "acorn", "catch")]
    [InlineData("avatars", "hare", "relax")]
    public void AGestureBeginsAndEndsAtRest(string list, string figure, string name)
    {
        ModelMotion motion = Build(figure, list).Single(motion => motion.Name == name);

        // Rest means a factor of one for scale and zero for the other channels. A track needs a
        // key at exactly 0 and one at exactly the motion's length, so a track that stops early
        // fails even if its last value is at rest.
        Assert.All(motion.Tracks, track =>
        {
            Vector3 rest = track.Channel == MotionChannel.Scale ? Vector3.One : Vector3.Zero;
            Assert.Equal((0, rest), (track.Keys[0].Time, track.Keys[0].Value));
            Assert.Equal((motion.Length, rest), (track.Keys[^1].Time, track.Keys[^1].Value));
        });
    }

    private static List<ModelMotion> Build(string figure, string list = "pieces") =>
        new MotionSetBuilder(
            Recipes.Figures, Recipes.Figures[list].Items().Single(recipe => recipe.Field("id").Text() == figure)).Build();
}
