namespace Vexmoor.Driving;

/// <summary>Plays the tutorial knowing nothing of the game: it touches the screen when told to, and does what the hand shows.</summary>
public sealed class Pupil(Driver driver)
{
    private const double LongestSilence = 120;
    private const double ReadingSeconds = 1.1;
    private const int MostTips = 80;

    /// <summary>The text keys of the tips that were read, in their order.</summary>
    public List<string> Tips { get; } = [];

    private static UIGuideTipView View => UIGuideTipView.Instance;

    // Before the first lesson there is no view either.
    private static bool HasTip => View?.IsOpen == true;

    /// <summary>Follows the tips until the one of this text key stands on the screen.</summary>
    public void FollowUntil(string key)
    {
        for (int tips = 0; Read() != key; tips++)
        {
            if (tips == MostTips)
            {
                throw new DriverException($"The tips never come to {key}: {string.Join(", ", Tips)}");
            }

            Obey();
        }
    }

    /// <summary>Waits for a tip that stays long enough to be read.</summary>
    public string Read()
    {
        GuideTipViewData? tip;
        do
        {
            for (double waited = 0; !HasTip; waited += 0.1)
            {
                if (waited > LongestSilence)
                {
                    throw new DriverException(
                        Tips.Count == 0 ? "No tip of the tutorial comes." : $"No tip follows {string.Join(", ", Tips)}.");
                }

                driver.Step(0.1);
            }

            tip = View.ViewData;
            driver.Pass(ReadingSeconds);
        }
        while (tip == null || tip != View.ViewData);

        Tips.Add(tip.localContentKey);
        return tip.localContentKey;
    }

    public void Obey()
    {
        if (!HasTip)
        {
            throw new DriverException("No tip of the tutorial is on the screen.");
        }

        GuideHand hand = View.Hand;
        if (!hand.SceneObject.ActiveInHierarchy)
        {
            driver.TapAnyway(PixelOf(Vector3.Zero));
        }
        else if (hand.Drop is { } drop)
        {
            driver.Drag(PixelOf(hand.Aim), PixelOf(drop));
        }
        else
        {
            driver.TapAnyway(PixelOf(hand.Aim));
        }
    }

    private static string PixelOf(Vector3 place) => Sight.PixelOf(UIScreen.Camera.WorldToScreenPoint(place).XY);
}
