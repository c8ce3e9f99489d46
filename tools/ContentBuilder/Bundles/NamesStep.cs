namespace Vexmoor.ContentBuilder;

/// <summary>Lists the keys of sounds and the names of pictures early, so that templates and tables can be checked against them.</summary>
public sealed class NamesStep : IContentStep
{
    public const string PictureNames = "picture";

    public string Name => NameList.Folder;

    public IReadOnlyList<string> Inputs => [NameList.Folder];

    public IReadOnlyList<string> After => ["battle", "sounds", "sprites"];

    public void Build(BuildContext context)
    {
        ILookup<bool, NamedAsset> byIsSound = NameList.Read(context, key => !NameList.KindsOf(key).Contains(typeof(Template)))
            .ToLookup(asset => asset.Kind == typeof(AudioClip));
        context.AddNames(AudioManager.ClipNames, byIsSound[true].SelectMany(sound => new[] { sound.Key, sound.Key.Replace(':', '/') })
            .Distinct());
        context.AddNames(PictureNames, byIsSound[false].Select(picture => picture.AssetName).Distinct());
    }
}
