/*
 * Hands the state's argument to UIHallSeasonArchives on Show and destroys its instance on Hide.
 */
namespace Vexmoor.Client;

public sealed class HallSeasonArchivesState : CoveringHallState<HallSeasonArchivesState>
{
    protected override void Show(object? arg) => UIHallSeasonArchives.ShowUI(arg);

    protected override void Hide() => UIHallSeasonArchives.DestroyInstance();
}
