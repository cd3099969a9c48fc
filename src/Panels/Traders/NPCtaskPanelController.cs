/*
 * Shows the trader's greeting and a scrolling list with one NPCtaskItemCtrl for each offer.
 * OpenSelf lists the offers already held in NetData and then asks the server; ProcessMsg lists
 * them again when a refresh is announced. The buttons only post a close message, and CloseSelf
 * does the actual removal.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The stall of the festival trader. It asks for his offers when it opens.</summary>
public sealed class NPCtaskPanelController : NUISubController, IFullScreenPanel
{
    readonly SceneObject _SelfTran;
    readonly Label _TalkContent;
    readonly ScrollView _Scrollview;
    readonly Grid _CellGrid;
    readonly List<NPCtaskItemCtrl> _ItemList = [];

    public NPCtaskPanelController(SceneObject uiroot)
    {
        _SelfTran = UIUtiliy.Make(PathDef.NPCtask.NPCtaskPanel, uiroot);
        _TalkContent = _SelfTran.Find<Label>("Publish/TalkContent");
        _Scrollview = _SelfTran.Find<ScrollView>("Publish/ScrollView");
        _CellGrid = _SelfTran.Find<Grid>("Publish/ScrollView/Grid");
        _SelfTran.Find<Button>("Mask").Clicked = OnBtnCloseClick;
        _SelfTran.Find<Button>("Publish/Close").Clicked = OnBtnCloseClick;
    }

    public static void OnBtnCloseClick() => Post(UIMsg.MsgCode.CloseNPCtaskPanel);

    public void OpenSelf()
    {
        _SelfTran.Find<TweenAlpha>("Publish").PlayForward();
        var stall = LocalData.Instance.TimeLimitActivities.GetActivity(TimeLimitActivity.MaterialExchangeNPC);
        // Without a running stall entry the greeting gets an empty line to work with.
        _TalkContent.Text = SmallTalk.Current.Greet(SmallTalk.FestivalTrader, stall?.SpeakLine ?? "");
        ListOffers();
        NetworkManager.Instance.MapProxy?.ProtoFestivalmarketeerInfoRequest(new());
    }

    public void AppQuit() => CloseSelf();

    public void CloseSelf()
    {
        // The tooltip is hidden by its own call before the panel goes, so that none is left for a
        // row that no longer exists.
        Tooltip.HideCurrent();
        _SelfTran.Destroy();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshFestivalmarketeer)
            ListOffers();
        else if (msg.Code == UIMsg.MsgCode.UpdateFestivalmarketeerExchange)
            _ItemList.ForEach(row => row.UpdateContent());
    }

    void ListOffers()
    {
        UIUtiliy.ClearEntries(_CellGrid.Object);
        // The controllers go together with their objects, or a later update would write to rows
        // that were cleared away. No stored offers leave an empty list.
        _ItemList.Clear();
        foreach (var offer in NetData.Instance.Festivalmarketeer?.lFormular ?? [])
        {
            _ItemList.Add(new NPCtaskItemCtrl(UIUtiliy.Make(PathDef.NPCtask.NPCtaskItem, _CellGrid.Object)));
            _ItemList[^1].ResetContent(offer);
        }

        _CellGrid.Reposition();
        _Scrollview.ResetPosition();
    }
}
