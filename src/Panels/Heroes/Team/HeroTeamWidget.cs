using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>The team's tab: who stands at its three positions, what the player can give them, and how they fight.</summary>
public sealed class HeroTeamWidget : NUISubController, IFullScreenPanel
{
    const int LeastCells = 8;
    const int Eating = 1;

    readonly SceneObject trans_root;
    readonly List<HeroTeamCharacter> mModelInfoList = [];
    readonly List<HeroItemController> mPocketList = [];
    readonly HeroTeamTactics mHeroTeamTactics;
    readonly PanelLights lights = new();
    bool mIsAutoEat;

    public HeroTeamWidget(SceneObject parent)
    {
        trans_root = UIUtiliy.Make(PathDef.Hero.HeroTeamWidget, parent);
        mHeroTeamTactics = new HeroTeamTactics(trans_root);
        trans_root.Find<Button>("Item/AutoEatBtn").Clicked = AutoEatClick;
        trans_root.Find<Button>("Item/TeamTacticsBtn").Clicked = OnTacticsClick;
        InitAllRole();
    }

    static NetHeroData? Heroes => NetData.Instance.HeroData;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    /// <summary>What is on the belt first, for it is mostly bandages.</summary>
    static List<NetItem> Supplies
    {
        get
        {
            var belt = Player?.GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem as NetItem;
            return [.. belt?.CanUse4LifeSkill() == true ? [belt] : Array.Empty<NetItem>(), .. Player?.Inventory?.GetAllHeroItem() ?? []];
        }
    }

    public void OpenSelf()
    {
        RefreshAutoState();
        UpdatePocket();
        RefreshRole();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case Code.OnItemClickEffect when msg.Data is UIItemClickData click:
                foreach (var cell in mPocketList.Where(cell => cell.ItemSrl != click.ItemSrl))
                    cell.UnClickItem();
                break;
            case Code.RefreshPocket or Code.RefreshExtraBag or Code.OnReplaceEquip:
                UpdatePocket();
                break;
            case Code.UseHeroItemTips when mPocketList.Find(cell => cell.ItemSrl == (long)msg.Data! && cell.ItemCount > 0) is { } used:
                used.OnItemClick();
                break;
            case Code.UseHeroItemTips:
                Post(Code.OnInventoryBtnReset);
                break;
            case Code.RefreshHeroTeamRole:
                RefreshRole();
                break;
            case Code.RefreshAutoState:
                RefreshAutoState();
                break;
            case Code.HeroUseItemClick when msg.Data1 is NetItem item:
                Give((int)msg.Data!, item);
                break;
            case Code.HeroModelRotate:
                mModelInfoList.ElementAtOrDefault((int)msg.Data1! - 1)?.Turn((Vector2)msg.Data!);
                break;
        }
    }

    public override void OnUpdate() => mModelInfoList.ForEach(static position => position.OnUpdate());

    public void AppQuit()
    {
    }

    public void CloseSelf()
    {
        ClearAllRole();
        lights.Restore();
        trans_root.Destroy();
    }

    static void Give(int position, NetItem item)
    {
        if (Heroes?.GetBattleHeroesDic().GetValueOrDefault(position) is not { } hero || Player is not { } player)
            return;

        NetworkManager.Instance.MapProxy?.ProtoUseItemRequest(
            new() { itemSrl = item.ItemSrl, inventoryType = (int)player.PlaceOf(item), heroId = hero.NetSrl });
    }

    void InitAllRole()
    {
        for (var position = 1; position <= NetHeroData.MostPositions; position++)
            mModelInfoList.Add(new HeroTeamCharacter(trans_root.Find("tablebg")![position - 1], position));
    }

    /// <summary>The lights are set anew, since they belong to the views that come and go.</summary>
    void RefreshRole()
    {
        RefreshAllRole();
        lights.SwitchModelDirectLight();
    }

    void RefreshAllRole()
    {
        foreach (var (index, position) in mModelInfoList.Index())
        {
            position.SetUnlock(index < NetHeroData.GetPosCount());
            position.RefreshData(Heroes?.GetBattleHeroesDic().GetValueOrDefault(index + 1));
        }
    }

    void ClearAllRole() => mModelInfoList.ForEach(position => position.RefreshData(null));

    void RefreshAutoState()
    {
        mIsAutoEat = Heroes?.GetAutoState() == true;
        trans_root.Find("Item/AutoEatBtn/Confirm/OK")!.SetActive(mIsAutoEat);
        trans_root.Find("Item/AutoEatBtn/Bg")!.SetActive(mIsAutoEat);
    }

    void OnTacticsClick() => mHeroTeamTactics.SetActive(true);

    void AutoEatClick()
    {
        mIsAutoEat = !mIsAutoEat;
        NetworkManager.Instance.MapProxy?.C2SHeroTeamAutoAction(new() { type = Eating, action = mIsAutoEat ? 1 : 0 });
    }

    void UpdatePocket()
    {
        var items = Supplies;
        var table = trans_root.Find<Table>("Item/ScrollView/Table");
        while (mPocketList.Count < Math.Max(LeastCells, items.Count))
        {
            var box = UIUtiliy.Make(PathDef.Hero.HeroTeamItemBox, table.Object);
            var cell = ItemController.Make<HeroItemController>(box, PathDef.Hero.HeroTeamItem);
            cell.InitItemCtrl(trans_root.Find("DragPanel")!, box, ItemController.HeroItemOpen, mPocketList.Count, 0);
            mPocketList.Add(cell);
        }

        foreach (var (index, cell) in mPocketList.Index())
            cell.InitItem(items.ElementAtOrDefault(index));
        table.Reposition();
    }
}
