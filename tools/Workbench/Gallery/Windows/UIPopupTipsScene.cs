/*
 * Shows the tips popup with either feedback sound, with none, and with a long text.
 */
namespace Vexmoor.Workbench;

public sealed class UIPopupTipsScene : WindowScene
{
    public void Plain() => UIPopupTips.Show("Old Bellows reached 3 stars");

    public void Good() => UIPopupTips.Show("Corrin follows you", positiveFeedbackAudio: true);

    public void Bad() => UIPopupTips.Show("The party is full", negativeFeedbackAudio: true);

    /// <summary>
    /// Joins Loading_Tips_1 to Loading_Tips_3 with blanks into one long tip.
    /// </summary>
    public void LongText() =>
        UIPopupTips.Show(string.Join(' ', Enumerable.Range(1, 3).Select(tip => Localization.GetText($"Loading_Tips_{tip}"))));
}
