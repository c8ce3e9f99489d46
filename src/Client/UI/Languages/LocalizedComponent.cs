namespace Vexmoor.Client;

/// <summary>Shows something in the current language, and again whenever the language or its texts change.</summary>
public abstract class LocalizedComponent : Component
{
    public abstract void Refresh();

    protected override void OnCreate()
    {
        Localization.Instance.DataChgDlg += Refresh;
        Refresh();
    }

    protected override void OnDestroy()
    {
        if (Localization.HasInstance)
        {
            Localization.Instance.DataChgDlg -= Refresh;
        }
    }
}
