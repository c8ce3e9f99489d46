namespace Vexmoor.Client;

/// <summary>Shows something in the current language, and again whenever the language or its texts change.</summary>
public abstract class LocalizedComponent : Component
{
    public abstract void Refresh();

    protected override void OnCreate()
    {
        Localization.DataChgDlg += Refresh;
        Refresh();
    }

    protected override void OnDestroy() => Localization.DataChgDlg -= Refresh;
}
