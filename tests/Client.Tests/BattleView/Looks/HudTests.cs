/*
 * Checks the pooled unit HUD and the floating battle numbers by driving them directly and reading
 * back what they draw. The bar tests share the HUD that the constructor takes from its pool, and
 * they call ShowValues with no match behind it. The text tests obtain their texts through
 * FloatText.Begin. Time passes only where a test calls Frames.
 */
namespace Vexmoor.Client.Tests;

public class HudTests : ClientTest
{
    private readonly UnitHud _hud;

    public HudTests() => _hud = GameObjectPoolMgr.Alloc(UnitHud.Key)!.GetComponent<UnitHud>()!;

    /// <summary>The shown ticks are written "." for a short and "|" for a long one.</summary>
    [Theory]
    [InlineData(1500, 2000, 500, 250, 0.6f, "...|")]
    [InlineData(2000, 2000, 0, 250, 1, "...|...")]
    [InlineData(1000, 1000, 0, 300, 1, "...")]
    [InlineData(1000, 1000, 0, 0, 1, "")]
    [InlineData(64000, 64000, 0, 250, 1, "...|...|...|...")]
    [InlineData(0, 0, 0, 250, 0, "")]
    public void TheBarShowsHealthBesideShieldInEqualDivisions(float hp, float maxHp, float shield, float perDivision, float fill,
        string ticks)
    {
        // Leaves other ticks and another fill on the bar, so the next call has to replace them.
        // Expected fill is health over maximum plus shield, 1500 / (2000 + 500) = 0.6; 2000 at 250
        // per division makes 8 parts and so 7 ticks, with every fourth one long.
        _hud.ShowValues(new UnitHudValues(9000, 9000), 700);
        _hud.ShowValues(new UnitHudValues(hp, maxHp, shield), perDivision);

        Assert.Equal(fill, _hud.SpriteHp.GetValue(), 1e-5f);
        Assert.Equal(ticks, string.Concat(_hud.Dividers.SceneObject.GetComponentsInChildren<Mesh3DSprite>()
            .Select(tick => tick.Name[0] == 'L' ? '|' : '.')));
    }

    [Fact]
    public void LostHealthTrailsAndHealingDoesNot()
    {
        _hud.ShowValues(new UnitHudValues(100, 100), 250);
        Frames();
        _hud.ShowValues(new UnitHudValues(50, 100), 250);

        // The trail takes 90 frames from 1 to 0.5: after 89 it is still just above, and the next
        // one lands exactly. Healing to 0.8 needs no frame at all.
        Frames(89);
        Assert.InRange(_hud.DecHpBase.Sprite.GetValue(), 0.501f, 0.51f);
        Frames();
        Assert.Equal(0.5f, _hud.DecHpBase.Sprite.GetValue());
        _hud.ShowValues(new UnitHudValues(80, 100), 250);
        Assert.Equal(0.8f, _hud.DecHpBase.Sprite.GetValue());
    }

    [Fact]
    public void ATextFadesAtItsEndAndComesBackInItsOwnColour()
    {
        FloatText text = FloatText.Begin("12", null, default, new Color(0, 0, 1))!;
        text.FloatTime = 1;
        text.FadeTime = 0.5f;
        // The fade must run on although game time stands still. After 0.75 of 1 second, half of
        // the closing 0.5 second fade is over, hence alpha 0.5.
        Time.Scale = 0;

        Frames(3, 0.25);
        Assert.Equal(new Color(0, 0, 1, 0.5f), text.Text[0].Color);
        Frames(2, 0.25);
        Assert.False(text.SceneObject.ActiveSelf);
        // The finished text is handed out again, so neither the blue nor the faded alpha may stick
        // to it.
        Assert.Same(text, FloatText.Begin("13", null, default));
        Assert.Equal(Theme.Color("battle.taken"), text.Text[0].Color);
    }

    [Fact]
    public void ACrowdOfNumbersStaysApartAndNearItsPiecesAndKeepsTheGreatest()
    {
        var board = new SceneObject("Board");
        var dice = new Random(3);
        for (int i = 0; i < 40; i++)
        {
            // The 5000 beats the others, which stay below 400, and the 29 later numbers must not
            // push it out. No frame passes in the loop, so all compete at once.
            int amount = i == 10 ? 5000 : dice.Next(10, 400);
            var place = new Vector3(dice.Next(3), 0, 0);
            FloatText text = FloatText.Begin(i % 3 == 0 ? FloatTexts.Skill : FloatTexts.Damage, $"{amount}", board.Transform, place)!;
            if (FloatTextCrowd.Admit(text, amount, this))
            {
                Assert.InRange(Vector3.Distance(place, text.Transform.Position), 0, 0.5f);
            }
        }

        List<FloatText> shown = board.GetComponentsInChildren<FloatText>();
        Assert.InRange(shown.Count, 3, 7);
        Assert.Contains(shown, text => text.Text[0].Value == "5000");
        // A box overlaps itself, so exactly one match means that no other text touches it.
        Assert.All(shown, text => Assert.Single(shown, other => FloatTextCrowd.BoxOf(other).Overlaps(FloatTextCrowd.BoxOf(text))));
    }
}
