/*
 * Rebuilds the unlock section of a role card, with at most four of the materials that the role
 * costs; the old entries are destroyed first, so a card can be shown again with another role.
 */
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

partial class NRoleItem
{
    const int MostMaterials = 4;

    readonly List<SelectRoleStuffItemCtrl> _lUnlockItems = [];

    /// <summary>Shows what it takes to get the role.</summary>
    void ShowPrice(LockedRestRoleDisplayInfo role)
    {
        SetUnlockMode();
        var grid = _Unlock.Find<Grid>("unlockGrid");
        ClearList(grid.Object);
        _lUnlockItems.Clear();
        foreach (var material in role.lUnlockItem.Take(MostMaterials))
        {
            // A material whose entry cannot be opened is left out.
            if (UIUtiliy.Open(PathDef.SelecteRole.UnlockRoleItem, grid.Object) is not { } item)
                continue;

            var shown = item.Add<SelectRoleStuffItemCtrl>();
            shown.InitStuff(item);
            shown.UpdateInfo(material.itemId, material.itemCount);
            _lUnlockItems.Add(shown);
        }

        grid.Reposition();
    }
}
