using Engine;

namespace Zell.UI;

/// <summary>The colour of the caption and the sign on a tab, the same in every panel.</summary>
public static class TabInk
{
    static readonly Color Chosen = Color.FromBytes(239, 227, 205);
    static readonly Color Other = Color.FromBytes(165, 156, 137);

    public static Color Of(bool isChosen) => isChosen ? Chosen : Other;
}
