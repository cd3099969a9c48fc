using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>Lets the player choose what he asks his clan for today.</summary>
public sealed class DonatePublishCtrl
{
    readonly SceneObject _SelfTran;

    public DonatePublishCtrl(SceneObject parent)
    {
        _SelfTran = UIUtiliy.Make(PathDef.Clans.DonatePublish, parent);
        _SelfTran.Bind("Mask", ClosePublish);
        _SelfTran.Bind("Publish/CloseBtn", ClosePublish);
    }

    /// <summary>The diary asks for a wish.</summary>
    public static void TellDiary() => NetData.Instance.NetAllDiaryData?.TriggerTask(
        NetDiaryChapterData.CompleteType_OpenFunctionPanel, NetDiaryChapterData.CompleteParameter_ClanDonate);

    public void OpenSelf()
    {
        new ClanList(_SelfTran, "Publish/ScrollView").Fill(
            PathDef.Clans.DonatePublishItem, Tables.ClanDonation.Values, (cell, row) => new DonatePublishItemCtrl(cell, row));
        if (ClansManager.Instance.NewDonate)
            ShowTip("txt_clan_exist_obtain_item");
        TellDiary();
    }

    public void ClosePublish() => _SelfTran.Destroy();
}

/// <summary>Something that can be asked for. A click asks.</summary>
public sealed class DonatePublishItemCtrl
{
    readonly int _DonationId;

    public DonatePublishItemCtrl(SceneObject cell, CSVClanDonation row)
    {
        _DonationId = row.iDonationID;
        cell.GetOrAdd<Button>().Clicked = OnPublishDonation;
        cell.Find<Label>("Count").Text = $"x{Number(row.iItemNum)}";
        if (Tables.ItemAll.TryGetValue(row.iItemID, out var item))
        {
            cell.Find<Sprite>("ItemLogo").Image = item.sIconPath;
            cell.Find<Label>("NameLabel").Text = item.sItemName;
        }
        else
            MyLog.LogError($"发布氏族捐赠时的道具id不存在={row.iItemID}");
    }

    void OnPublishDonation() => Lobby?.ProtoAnnounceGentesContributionRequest(new() { conId = _DonationId });
}
