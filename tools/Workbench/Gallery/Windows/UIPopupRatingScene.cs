/*
 * Shows the rating popup before the stage, without a callback.
 */
namespace Vexmoor.Workbench;

public sealed class UIPopupRatingScene : WindowScene
{
    public void Invitation() => UIPopupRating.Show(callback: null);
}
