namespace Vexmoor.Engine;

/// <summary>
/// Overrides the room that its object asks of a layout group or takes when it fits its content. Negative means "not set".
/// </summary>
public sealed class LayoutElement : UIComponent
{
    /// <summary>The group around it leaves the object where it is.</summary>
    public bool Ignore { get; set => Change(ref field, value); }

    public float MinWidth { get; set => Change(ref field, value); } = -1;

    public float MinHeight { get; set => Change(ref field, value); } = -1;

    public float PreferredWidth { get; set => Change(ref field, value); } = -1;

    public float PreferredHeight { get; set => Change(ref field, value); } = -1;

    public float MaxWidth { get; set => Change(ref field, value); } = -1;

    public float MaxHeight { get; set => Change(ref field, value); } = -1;

    /// <summary>Its share of the room that is left over in a row.</summary>
    public float FlexibleWidth { get; set => Change(ref field, value); }

    public float FlexibleHeight { get; set => Change(ref field, value); }

    protected override void OnEnable() => MarkForRebuild();

    protected override void OnDisable() => MarkForRebuild();

    private void Change<T>(ref T setting, T value)
    {
        if (Setting.Change(ref setting, value) && IsActiveAndEnabled)
        {
            MarkForRebuild();
        }
    }

    private void MarkForRebuild()
    {
        Layout.MarkForRebuild(Transform);
        Layout.MarkForRebuild(Transform.Parent ?? Transform);
    }
}
