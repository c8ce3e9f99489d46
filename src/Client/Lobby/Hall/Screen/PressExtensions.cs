/*
 * Reports whether a pointer went down in this frame outside both a list and its opener.
 */
namespace Vexmoor.Client;

/// <summary>For lists that close at a press anywhere else.</summary>
internal static class PressExtensions
{
    extension(Input)
    {
        public static bool IsPressOutside(RectTransform list, RectTransform opener)
        {
            foreach (Pointer pointer in Input.Pointers)
            {
                // A press on the opener is left to the opener's own click, which toggles the list.
                if (pointer.WentDown && !list.ContainsScreenPoint(pointer.Position) && !opener.ContainsScreenPoint(pointer.Position))
                {
                    return true;
                }
            }

            return false;
        }
    }
}
