using CSV;
using Game.ServerCore.pb;
using Wyx.Services;
using Zell.Messages;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>One stack of items.</summary>
public class NetItem
{
    static readonly CSVItemAll noItem = new();

    /// <summary>What a player owns.</summary>
    public NetItem(ProtoInventoryItem data)
    {
        Proto = data;
        if (!Find(data.itemId))
            return;

        ItemSrl = data.itemSrl;
        ItemCount = data.itemCount;
        EquipLoc = data.equipLoc;
    }

    /// <summary>Something that is only shown.</summary>
    public NetItem(int itemId, int itemLocationPos)
    {
        Find(itemId);
        ItemCount = 1;
        EquipLoc = itemLocationPos;
    }

    /// <summary>An empty row when the tables don't know the item.</summary>
    public CSVItemAll csvData { get; private set; } = noItem;

    /// <summary>The server's serial of the stack; 0 for what is only shown.</summary>
    public long ItemSrl { get; private set; }

    public int ItemCount { get; private set; }

    /// <summary>The slot in which the stack lies.</summary>
    public int EquipLoc { get; private set; }

    /// <summary>What the server said; null for what is only shown.</summary>
    public ProtoInventoryItem? Proto { get; }

    public string IconPath => csvData.sIconPath;

    /// <summary>The player has just thrown it away, so nobody tells him that it is worn out.</summary>
    public bool IsThrownAway { get; set; }

    /// <summary>Tells the player that he has worn it out, and after the last of its kind how he comes by another.</summary>
    public void TellDestroyed()
    {
        if (NetData.Instance.MainPlayerData is { } player && !player.HasAnother(this) && player.KnowsHowToMake(csvData.iItemID))
        {
            NetData.Instance.WornOut = LocalData.Instance.Item2Drawing[csvData.iItemID].iDrawingID;
            ShowTip("txt_collect_weapon_last", csvData.sItemName);
        }
        else
        {
            Post(UIMsg.MsgCode.ShowCollectErrorMsg, LocalData.Instance.Format("txt_collect_weapon_destroy", csvData.sItemName));
        }
    }

    public void SetLocation(int idx) => EquipLoc = idx;

    public void Consume() => Consume(1);

    public void Consume(int count)
    {
        ItemCount = Math.Max(0, ItemCount - count);
        NetInvenBox.NoteChange();
    }

    /// <summary>How many more fit on the stack.</summary>
    public int GetPutInCount() => csvData.iMaxCount - ItemCount;

    /// <summary>Whether a hero can eat, drink or be treated with it.</summary>
    public bool CanUse4LifeSkill() => (ItemTypes)csvData.iItemType is ItemTypes.Food or ItemTypes.Water or ItemTypes.Medicine;

    bool Find(int itemId)
    {
        if (LocalData.Instance.ItemAll.TryGetValue(itemId, out var row))
        {
            csvData = row;
            return true;
        }

        MyLog.LogError($"invalid net item id{itemId}");
        return false;
    }
}
