using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lists the raids and waves that have come to the player's home.</summary>
public sealed class NRobHomeAttackRecords : IApplicationQuitPanel
{
    const string List = "Info/ItemAchor/Scroll View";

    /// <summary>Seconds in which a key or a click was still meant for what the list has just covered.</summary>
    const double Reaction = 0.6;

    readonly SceneObject myRoot;
    readonly SceneObject mUIRoot;
    readonly List<HomeAttackInfoItem> mlItems = [];
    readonly double since = Time.Now;

    public NRobHomeAttackRecords(SceneObject uiRoot)
    {
        myRoot = UIUtiliy.Make(PathDef.HomePanelGroup.MaoInfo_FieldRecord, uiRoot);
        mUIRoot = uiRoot;
        myRoot.Find<Label>("Info/MapName").Text = LocalData.Instance.GetString("txt_mapinfo_MapName");
        myRoot.Find<Button>("Info/CloseBtn").Clicked = OnCloseClicked;
    }

    /// <summary>It comes by itself, and nobody strikes back from behind it.</summary>
    public bool ServesFights => false;

    public List<PbAttackHomeInfo> Records { get; private set; } = [];

    /// <summary>The player has opened it. Otherwise it has come by itself.</summary>
    public bool IsAskedFor { get; init; }

    /// <summary>A blow has fallen since it opened, and nobody reads then.</summary>
    bool IsInterrupted => Danger.Current.LastBlow > since;

    bool IsRead => !IsInterrupted && (IsAskedFor || Time.Now - since > Reaction);

    public void ResetContent(List<PbAttackHomeInfo> lInfo)
    {
        Records = lInfo;
        var table = myRoot.Find<Table>($"{List}/Table");
        myRoot.Find("Info/Nobody")?.SetActive(lInfo.Count == 0);
        var lastWave = lInfo.Find(static record => record.attackType == NetHomeAttackRecords.Wave);
        foreach (var record in lInfo)
            mlItems.Add(record.attackType == NetHomeAttackRecords.Wave
                ? new NHomeZombieDefInfoItem(table.Object, record, record == lastWave)
                : new NRobHomeAttackInfoItem(mUIRoot, table.Object, record));
        RefreshUI();
        table.Reposition();
        FitPlate(table.ContentSize.Y);
        myRoot.Find<ScrollView>(List).ResetPosition();
    }

    public void RefreshUI() => mlItems.ForEach(row => row.RefreshUI());

    public void AppQuit() => DestroySelf();

    public void CloseSelf() => DestroySelf();

    /// <summary>What has been read the server needn't tell again. Otherwise its sign comes back.</summary>
    public void DestroySelf()
    {
        myRoot.Destroy();
        if (Records.Count == 0)
            return;

        if (!IsRead)
        {
            RaidsFeature.Keep(Records);
            return;
        }

        var request = new ProtoZombieWaveBuildingInfoRequest();
        request.seen.AddRange(Records.Select(static record => record.destructionTime));
        NetworkManager.Instance.MapProxy?.ProtoZombieWaveBuildingInfoRequest(request);
    }

    /// <summary>The plate is as high as the rows, as far as the screen allows.</summary>
    void FitPlate(float rows)
    {
        const float Margins = 150, Least = 300;
        var plate = myRoot.Find<Sprite>("Info");
        plate.Height = Math.Clamp(rows + Margins, Least, plate.Height);
    }

    void OnCloseClicked()
    {
        if (IsInterrupted || IsRead)
            Post(UIMsg.MsgCode.CloseHomeAttackRecords);
    }
}
