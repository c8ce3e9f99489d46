namespace Vexmoor.Client;

/// <summary>
/// A sheet of the guide. Its picture shows the game in the player's language, and is loaded only when the sheet is shown.
/// </summary>
[NeedsRect]
public sealed class UIPicOperationManager : Component
{
    public Image Picture = null!;

    /// <summary>The picture is "art/guide-", this, "-" and the language's code.</summary>
    public string Moment = "";

    protected override void OnEnable() =>
        Picture.Sprite = Assets.Load<Sprite>($"art/guide-{Moment}-{(Localization.IsCurrentLanguageTypeIsChines ? "zh" : "en")}");
}
