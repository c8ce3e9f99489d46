/*
 * Checks parts that change how a control looks: greying, toggle and button looks, shrinking,
 * blinking, moving dots, shortened text and language switches. Each test builds a small window
 * from markup with Show, changes a control and reads the outcome from its components. Looks that
 * follow a control's state or the clock are read after Frames or FrameLoop.Advance has run, while
 * greying, shortening and language changes are read straight away.
 */
namespace Vexmoor.Client.Tests;

public sealed class LookTests : WindowTest
{
    [Fact]
    public void GreyIsTheDefaultAndComesOffEverything()
    {
        // The three images are reached in different ways: A carries the component, B is its child,
        // and C lies outside but is named in willGrayGraphics.
        Show("""<Image name="A"><With.GrayGraphics mIsChild="true" willGrayGraphics="#C"/><Image name="B"/></Image><Image name="C"/>""");
        int Grey() => "ABC".Count(name => Find<Image>($"{name}").Material?.HasKeyword(UIShaders.GrayKeyword) == true);

        Assert.Equal(3, Grey());
        Find<GrayGraphics>("A").SetGray(false);
        Assert.Equal(0, Grey());
        Find<GrayGraphics>("A").SetGray(true);
        // The grey is put back first, so that the count of 0 shows that destroying the component
        // clears it.
        Find<GrayGraphics>("A").DestroyNow();
        Assert.Equal(0, Grey());
    }

    [Fact]
    public void LooksFollowTheirControl()
    {
        Show("""
            <Toggle name="T"><With.ToggleModifier offNodes="#Off"><colors><item graphic="#Mark"/></colors></With.ToggleModifier></Toggle>
            <Image name="Mark"/><Rect name="Off"/>
            <Button name="B"><Text name="Label" color="#ff0000"><With.ButtonTextGray/></Text></Button>
            """);
        // The toggle starts off, so its mark is transparent while the node in offNodes is shown.
        Assert.Equal((Color.Clear, true), (Find<Image>("Mark").Color, IsShown("Off")));

        (Find<Toggle>("T").Value, Find<Button>("B").Interactable) = (true, false);
        Frames();
        Assert.Equal((Color.White, false, 0.75f), (Find<Image>("Mark").Color, IsShown("Off"), Find<Text>("Label").Color.R));

        Find<Button>("B").Interactable = true;
        Frames();
        // Full red returns, so the darkening to 0.75 has not overwritten the label's own colour.
        Assert.Equal(new Color(1, 0, 0), Find<Text>("Label").Color);
    }

    [Fact]
    public void ShrinkingTurnsBackFromWhereItStands()
    {
        Show("""
            <UIShrinkAnim name="S"><animNodes><item node="#A" offset="100 0"/></animNodes><Rect name="A" x="10" size="1"/></UIShrinkAnim>
            """);
        Find<UIShrinkAnim>("S").SetState(true);
        FrameLoop.Advance(0.5);
        Assert.Equal(60, Find<RectTransform>("A").AnchoredPosition.X, 0.01f);

        Find<UIShrinkAnim>("S").SetState(false);
        // Half of the 100 units is covered after 0.5 s. At that pace the way back would need
        // another 0.5 s, yet 0.27 s has to be enough to land exactly on 10.
        FrameLoop.Advance(0.27);
        Assert.Equal(10, Find<RectTransform>("A").AnchoredPosition.X);
    }

    [Fact]
    public void ABlinkEndsFullyVisible()
    {
        CanvasGroup group = Show("""<CanvasGroup name="A"/>""").Get<CanvasGroup>("A")!;
        UIBlinker.AddBlink(group.SceneObject, interval: 0.1f, duration: 0.35f);
        FrameLoop.Advance(0.15);
        Assert.Equal(0.5f, group.Alpha);

        // The duration of 0.35 s runs out halfway through an interval, where the alpha would be
        // 0.5 as it was at 0.15 s, so full alpha must be restored when the blinker goes.
        FrameLoop.Advance(0.3);
        Assert.Equal((1, null), (group.Alpha, group.GetComponent<UIBlinker>()));
    }

    /// <summary>
    /// Half a second gives one step: a dot is added, and a text that arrives with five dots goes
    /// back to one.
    /// </summary>
    [Theory]
    [InlineData("Wait", "Wait.")]
    [InlineData("Wait..", "Wait...")]
    [InlineData("Wait.....", "Wait.")]
    public void DotsGoRound(string before, string after)
    {
        Show($"""<Text name="A" value="{before}"><With.TextEndRepeatAnim/></Text>""");
        FrameLoop.Advance(0.5);
        Assert.Equal(after, Find<Text>("A").Value);
    }

    [Theory]
    [InlineData(20, "00000000000000000000")]
    [InlineData(10, "00000000…")]
    [InlineData(1, "…")]
    public void WhatDoesNotFitEndsInAnEllipsis(int fitting, string shown)
    {
        Text text = Show("""<Text name="A" size="1"/>""").Get<Text>("A")!;
        // The box holds the given number of zeros with one unit to spare. For 10 the ellipsis
        // costs two digits and eight remain; for 1 it stands alone.
        text.RectTransform.Size = text.Measure(new string('0', fitting)) + Vector2.One;
        text.SetTextWithEllipsis(new string('0', 20));
        Assert.Equal(shown, text.Value);
    }

    [Fact]
    public void TextsPicturesAndObjectsFollowTheLanguage()
    {
        Show("""
            <Text name="Bound"/><Text name="Whole"><With.UILocalization key="Prompt" nonBreakingSpace="true"/></Text>
            <Image name="Seal"><With.UITexLocalization key="seal"/></Image>
            <UINodeLocalization>
              <languageNodes><item language="English" nodes="#A, #B"/><item language="Chinese" nodes="#B"/></languageNodes>
            </UINodeLocalization>
            <UIAlternativeNodeLocalization>
              <lagsNode languages="Chinese" nodes="#C"/><otherLagsNode nodes="#D"/>
            </UIAlternativeNodeLocalization>
            <Rect name="A"/><Rect name="B"/><Rect name="C"/><Rect name="D"/>
            """);
        // B is listed for both languages and must survive the switch. C belongs to Chinese and D
        // to the languages not listed, so ABD becomes BC.
        string Shown() => string.Concat("ABCD".Where(name => IsShown($"{name}")));
        Find<Text>("Bound").SetLocalizationText("Battle_Rank", 3);
        Assert.Equal(("<size=52>Place</size> 3", "Please\u00A0note", "ABD"),
            (Find<Text>("Bound").Value, Find<Text>("Whole").Value, Shown()));

        Localization.Instance.SetLanguage(SystemLanguage.ChineseSimplified);

        Assert.Equal((Localization.GetText("Battle_Rank", 3), "BC"), (Find<Text>("Bound").Value, Shown()));
        Assert.Equal("LocalizationTex/Chinese/seal", Find<Image>("Seal").Sprite!.Name);

        Find<UILocalization>("Whole").SetKeyV1("Battle_Rank");
        Find<UILocalization>("Whole").SetParamsV1(5);
        Assert.Equal(Localization.GetText("Battle_Rank", 5), Find<Text>("Whole").Value.Replace("\u00A0", " "));
    }
}
