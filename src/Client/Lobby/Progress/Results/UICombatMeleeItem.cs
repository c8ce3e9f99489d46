/*
 * Fills one frame of a pairs table from one or two rows; colour and place come from the first, so
 * the array must not be empty.
 */
namespace Vexmoor.Client;

public sealed class UICombatMeleeItem : Component
{
    public Image picFrame = null!;
    public PlaceBadge Place = null!;
    public ResultPlayer First = null!;
    public ResultPlayer Second = null!;

    public void Show(CampData[] pair, int index, string ownerId)
    {
        ETeamCampColor color = GlobalConfig.Instance.GetTeamCampColor(pair[0].Camp);
        // A colour that is undefined or not above 0 gets no frame sprite.
        picFrame.Sprite = Enum.IsDefined(color) && color > 0 ? UIAtlasManager.Instance.LoadSprite($"frame-camp{(int)color}") : null;
        Place.Show(pair[0]);
        First.Show(pair[0].PlayerStat, ownerId);
        // A lone member leaves this null, and ResultPlayer hides itself.
        Second.Show(pair.ElementAtOrDefault(1)?.PlayerStat, ownerId);
        GetComponent<RowEntrance>()!.Play(index);
    }
}
