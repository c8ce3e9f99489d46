/*
 * Holds one place's label and web address, and hides the dividing line under the last row.
 */
namespace Vexmoor.Client;

/// <summary>A row of <see cref="CityGameCircle"/>.</summary>
public sealed class UIGameCirclItem : Component
{
    public Text TxtName = null!;
    public SceneObject GoLine = null!;

    public string Url { get; private set; } = "";

    public void SetItem(string label, string url, bool isLast)
    {
        TxtName.Value = label;
        Url = url;
        GoLine.SetActive(!isLast);
    }
}
