using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells the dead player how long he lasted and what he has lost, or that the dog brings it home, and lets him wake up.</summary>
public sealed class PlayerDeadUICtrl
{
    readonly SceneObject _SelfTran;
    readonly SceneObject _DogUI;
    readonly SceneObject _DropItemUI;
    readonly Table _DeathDropTable;

    /// <param name="uiroot">Where the panel opens.</param>
    /// <param name="liveTime">Seconds.</param>
    /// <param name="dropItems">What the player has lost.</param>
    /// <param name="useBackSkill">The dog fetches it.</param>
    public PlayerDeadUICtrl(SceneObject uiroot, int liveTime, List<ProtoBaseItem> dropItems, bool useBackSkill)
    {
        _SelfTran = UIUtiliy.Make(PathDef.PlayerDead.DeathPanel, uiroot);
        _DogUI = _SelfTran.Find("Dog")!;
        _DropItemUI = _SelfTran.Find("DropItem")!;
        _DeathDropTable = _DropItemUI.Find<Table>("DeathDropScrollView/itemTable");
        _SelfTran.Find<Button>("btnRelive").Clicked = OnBtnReliveClick;
        _SelfTran.Find<Label>("liveTime").Text = WithTime("txt_player_livetime", liveTime);
        OpenSelf(dropItems, useBackSkill);
    }

    /// <summary>The panel has neither been closed nor gone with its scene.</summary>
    public bool IsOpen => _SelfTran.Exists();

    public void DestorySelf()
    {
        if (IsOpen)
            _SelfTran.DestroyNow();
    }

    static string WithTime(string key, int seconds) => TextFormat.Fill(LocalData.Instance.GetString(key), Tools.FormatTime_CN(seconds));

    static string WhoHasIt() => NetData.Instance.MainPlayerData switch
    {
        { IsPutAshore: true } or { IsFriendHome: true } => "txt_death_own_yard",
        { IsTeamMap: true, CurMapId: var map } when NetData.Instance.AllTeamMapStateDatas?.GetDungoneRemainTime(map) is > 0 and var left =>
            WithTime("txt_death_gates", left),
        { IsTeamMap: true } => "txt_death_way_in",
        { IsNpcHome: true } => "txt_death_raid",
        { IsClanActivityMap: true } => "txt_death_weir",
        { IsHome: true } or { IsSyncMap: true } => "txt_death_lies_there",
        _ => "txt_death_late_self",
    };

    static void OnBtnReliveClick()
    {
        MainPlayerComponent.RequestRevive();
        NetData.Instance.InitializeDeadType();
    }

    void OpenSelf(List<ProtoBaseItem> dropItems, bool useBackSkill)
    {
        _DogUI.SetActive(useBackSkill);
        _DropItemUI.SetActive(!useBackSkill);
        if (useBackSkill)
        {
            ShowFetchingDog();
            return;
        }

        ShowDropItem(dropItems);
        ShowRestingDog(NetData.Instance.MyHomeData?.GetRecyleDog());
    }

    void ShowDropItem(List<ProtoBaseItem> dropItems)
    {
        foreach (var item in dropItems.OfType<ProtoBaseItem>())
        {
            if (item.itemCount >= 1 && LocalData.Instance.ItemAll.TryGetValue(item.itemId, out var row))
                CreateItem(row.sIconPath, item.itemCount);
            else
                MyLog.LogError($"死亡时掉落的道具id不存在={item.itemId}");
        }

        _DeathDropTable.Reposition();
        var hasLost = _DeathDropTable.Object.ChildCount > 0;
        _DropItemUI.Find("Nothing")?.SetActive(!hasLost);
        _DropItemUI.Find<Label>("Advice").Text = hasLost ? WhoHasIt() : "";
    }

    void CreateItem(string iconPath, int count)
    {
        var cell = UIUtiliy.Make(PathDef.PlayerDead.DeathItem, _DeathDropTable.Object);
        cell.Find<Sprite>("itemIcon").Image = iconPath;
        cell.Find<Label>("itemCount").Text = count >= 2 ? $"{count}" : "";
    }

    /// <summary>Says why the dog doesn't come: he doesn't go there, rests, or is hurt.</summary>
    void ShowRestingDog(NetHomeBuildDogHouse? kennel)
    {
        var isBarred = NetData.Instance.MainPlayerData is { IsSyncMap: true } or { IsNpcHome: true };
        var dog = isBarred || kennel is { IsDogFollow: false } ? kennel : null;
        var icon = _DropItemUI.Find<Sprite>("DogIcon");
        icon.Object.SetActive(dog is not null);
        _DropItemUI.Find<Sprite>("DogBg").Object.SetActive(dog is not null);
        _DropItemUI.Find<Label>("DogLabel").Text = "";
        if (dog is null)
            return;

        var reason = dog.RecycleLeftTime > 0 ? WithTime("txt_Dog_Save_Master_NoSkill", dog.RestLeft) : "txt_death_dog_hurt";
        _DropItemUI.Find<Label>("DogLabel").Text = isBarred ? "txt_death_dog_stays" : reason;
        if (LocalData.Instance.ItemAll.TryGetValue(dog.DogHouseData?.iItemID ?? 0, out var item))
            icon.Image = item.sIconPath;
        else
            MyLog.LogError("死亡的时候狗的道具icon找不到");
    }

    void ShowFetchingDog()
    {
        if (LocalData.Instance.HomeBuildDogHouse.Values.LastOrDefault(row => row.iExtraSkillId == 0) is not { } kennel)
            return;

        var view = _SelfTran.Add<DogViewKeeper>().View;
        view.OpenSelf();
        view.ResetDog(kennel, 0, true, true);
        _DogUI.Find<Picture>("DogRT").Texture = view.RenderResult;
        _DogUI.Find<Label>("TipsLabel").Text = LocalData.Instance.GetString("txt_Dog_Save_Master");
    }

    /// <summary>Takes the dog's view down with the panel, also when that ends with its scene.</summary>
    sealed class DogViewKeeper : Component
    {
        public CameraDog3DUICtrl View { get; } = new();

        protected override void OnDestroyed() => View.DestroyCamera();
    }
}
