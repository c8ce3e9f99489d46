namespace Vexmoor.Client;

/// <summary>A row of a <see cref="ScrollViewFiller"/>.</summary>
public interface IScrollViewFillItem
{
    /// <summary>
    /// Shows the parameter of row <paramref name="idx"/>; (null, -1) says that the row is parked. Every visible row is filled again
    /// whenever the list moves, so this must neither load nor build anything for a parameter that it shows already.
    /// </summary>
    void SetFillParam(object? p, int idx);
}
