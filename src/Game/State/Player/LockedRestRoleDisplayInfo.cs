using Game.ServerCore.pb;
using Zell.Character;

namespace Zell.GameData;

/// <summary>A person who can't rest in the player's home yet, and what it takes.</summary>
public sealed class LockedRestRoleDisplayInfo : NetDisplayInfo
{
    public LockedRestRoleDisplayInfo(int roleId) : base(roleId)
    {
        foreach (var entry in csvData.sUnlockItem.Split(':'))
        {
            if (entry.Split(';') is [var id, var count, ..]
                && Numbers.TryInt(id, out var itemId) && Numbers.TryInt(count, out var itemCount))
                lUnlockItem.Add(new ProtoBaseItem { itemId = itemId, itemCount = itemCount });
        }
    }

    public List<ProtoBaseItem> lUnlockItem { get; } = [];
}
