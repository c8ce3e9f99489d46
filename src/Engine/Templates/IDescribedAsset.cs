namespace Vexmoor.Engine;

/// <summary>An asset that an XML file describes: the root names its class and sets its members as a template does.</summary>
public interface IDescribedAsset : IStoredAsset
{
    static Asset IStoredAsset.Read(BinaryReader reader) =>
        AssetMarkup.Build(MarkupElement.Read(reader), "", new TemplateEnvironment())
        ?? throw new InvalidDataException("Its class is unknown.");

    /// <summary>Called when all members are set.</summary>
    /// <exception cref="FormatException">They do not fit together.</exception>
    void Complete()
    {
    }
}
