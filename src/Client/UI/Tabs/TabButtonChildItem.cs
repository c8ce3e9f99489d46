namespace Vexmoor.Client;

/// <summary>A sub-tab of a <see cref="TabButtonChildGroup"/>. Its button may stand below it.</summary>
public class TabButtonChildItem : TabFace
{
    internal override Button? Button => GetComponentInChildren<Button>();
}
