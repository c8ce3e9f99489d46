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
        (text.FloatTime, text.FadeTime, Time.Scale) = (1, 0.5f, 0);

        Frames(3, 0.25);
        Assert.Equal(new Color(0, 0, 1, 0.5f), text.Text[0].Color);
        Frames(2, 0.25);
        Assert.False(text.SceneObject.ActiveSelf);
        Assert.Same(text, FloatText.Begin("13", null, default));
        Assert.Equal(Theme.Color("battle.taken"), text.Text[0].Color);
    }

    [Fact]
    public void APieceShowsItsThreeNewestNumbersApart()
    {
        var stack = new FloatTextStack();
        var parent = new SceneObject("Board");
        foreach (string number in (string[])["1", "2", "3", "4", "5"])
        {
            stack.Add(FloatTexts.Damage, number, parent.Transform, default);
            Frames();
        }

        List<FloatText> shown = parent.GetComponentsInChildren<FloatText>();
        Assert.Equal(["3", "4", "5"], shown.Select(text => text.Text[0].Value).Order());
        Assert.Distinct(shown.Select(text => text.Transform.LocalPosition));
    }
}
