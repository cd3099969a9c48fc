using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>A person who can't rest in the player's home yet, and what it takes.</summary>
public sealed class LockedRestRoleDisplayInfo : NetDisplayInfo
{
    public LockedRestRoleDisplayInfo(int roleId) : base(roleId) => NetHomeBuild.ParseItems(csvData.sUnlockItem, lUnlockItem);

    public List<ProtoBaseItem> lUnlockItem { get; } = [];
}
