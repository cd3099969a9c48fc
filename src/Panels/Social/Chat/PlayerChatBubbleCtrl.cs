using Engine;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using ChatBubbleData = Zell.UI.NetPlayerChatBubbleBaseCtrl.ChatBubbleData;

namespace Zell.UI;

/// <summary>Gives the player, and each other player on the map, a bubble for what he says to those around him.</summary>
public sealed class PlayerChatBubbleCtrl : INUICtrlMsg
{
    const int _max_obj_count = 32;
    const int MadeInAdvance = 4;

    readonly Dictionary<int, NetPlayerChatBubbleCtrl> mDictActiveBar = [];
    readonly List<int> mlPendingUnits = [];
    readonly Queue<NetPlayerChatBubbleCtrl> mlObjPool = [];
    readonly SceneObject PlayerExpressionContainer;
    readonly MainPlayerChatBubbleCtrl mainPlayerBubble;
    readonly Camera? uiCamera;
    bool mbShow = true;

    public PlayerChatBubbleCtrl(SceneObject uiRoot, Camera? uiCamera)
    {
        this.uiCamera = uiCamera;
        PlayerExpressionContainer = new SceneObject("PlayerChatBubbleContainer", uiRoot) { Layer = uiRoot.Layer };
        mainPlayerBubble = new MainPlayerChatBubbleCtrl(PlayerExpressionContainer, uiCamera);
        while (mlObjPool.Count < MadeInAdvance)
            mlObjPool.Enqueue(CreateBar());
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code, msg.Data)
        {
            case (UIMsg.MsgCode.ShowMainMenuPanel or UIMsg.MsgCode.ShowMainMenuPanelUI, bool isShown):
                Show(isShown);
                break;
            case (UIMsg.MsgCode.ChatBubbleMessage, ChatBubbleData data) when mbShow:
                BubbleOf(data.mUnitSrl)?.RefreshChatWord(data);
                break;
            case (UIMsg.MsgCode.SyncEnemySpawned, int unitSrl):
                OnUnitSpawned(unitSrl);
                break;
            case (UIMsg.MsgCode.DestroyMainPlayer or UIMsg.MsgCode.DestroySyncEnemy, int unitSrl):
                Release(unitSrl);
                break;
        }
    }

    public void OnUpdate()
    {
        if (mlPendingUnits.Count > 0 && mlPendingUnits.FindIndex(IsVisible) is >= 0 and var index)
        {
            PopChatBubbleBar(mlPendingUnits[index]);
            mlPendingUnits.RemoveAt(index);
        }

        UpdateBars();
    }

    static bool IsVisible(int unitSrl) => SceneUnitContainer.MainPlayer is not null && NetPlayerChatBubbleCtrl.IsValidUnit(unitSrl);

    void UpdateBars()
    {
        foreach (var bubble in mDictActiveBar.Values)
            bubble.OnUpdate();
        mainPlayerBubble.OnUpdate();
    }

    void Show(bool show)
    {
        mbShow = show;
        mainPlayerBubble.Show(show);
        foreach (var bubble in mDictActiveBar.Values)
            bubble.Show(show);
    }

    NetPlayerChatBubbleBaseCtrl? BubbleOf(int unitSrl) =>
        unitSrl == SceneUnitContainer.MainPlayer?.Srl ? mainPlayerBubble : mDictActiveBar.GetValueOrDefault(unitSrl);

    NetPlayerChatBubbleCtrl CreateBar() => new(PlayerExpressionContainer, uiCamera);

    void OnUnitSpawned(int unitSrl)
    {
        if (!NetPlayerChatBubbleCtrl.IsValidUnit(unitSrl))
            return;

        if (mDictActiveBar.ContainsKey(unitSrl) || mlPendingUnits.Contains(unitSrl))
            MyLog.LogError("playerheadbar has been created!");
        else if (IsVisible(unitSrl))
            PopChatBubbleBar(unitSrl);
        else
            mlPendingUnits.Add(unitSrl);
    }

    void PopChatBubbleBar(int unitSrl)
    {
        if (!mlObjPool.TryDequeue(out var bubble) && mDictActiveBar.Count >= _max_obj_count)
            return;

        (mDictActiveBar[unitSrl] = bubble ?? CreateBar()).Reset(unitSrl);
    }

    void Release(int unitSrl)
    {
        mlPendingUnits.Remove(unitSrl);
        if (!mDictActiveBar.Remove(unitSrl, out var bubble))
            return;

        bubble.Show(false);
        mlObjPool.Enqueue(bubble);
    }
}
