using NetFileUtils;

namespace Zell.UI;

/// <summary>An entry of one of the lists from which the player chooses a server.</summary>
public interface IInfoNode
{
    void Select(bool isSelected);

    void SetActive(bool isActive);

    /// <param name="data">What the entry shows.</param>
    /// <param name="preClick">Runs before a click selects this entry.</param>
    void SetData(IInfoData data, Action preClick);
}
