/*
 * Tracks whether a shared chest is shut, being opened or open, from both the player's actions and
 * the server's messages. Interacting posts OpenBattleChest and moves to Opening, from where
 * FinishOpen or AbortOpen leads on. Each server message overrides that local state through
 * ServerRefreshState.
 */
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>A chest on a map that the battle server keeps in step.</summary>
public sealed class BattleChestUnit : SharedChest
{
    [NotCopied] ProtoCollectResourceBasic? mNetInfo;

    public enum State
    {
        Normal = 0,
        Opening = 1,
        Opened = 2,
    }

    public State CurState { get; private set; }

    public override bool IsOpened => CurState == State.Opened;

    public override bool CanInteract => CurState == State.Normal;

    public override long NetSrl_New => mNetInfo?.resSrl ?? 0;

    public void Init(ProtoCollectResourceBasic ret, CSVMapCollectPoint cfg)
    {
        CollectData = cfg;
        ServerRefreshState(ret);
        RegisterToSceneMgr();
    }

    public void ServerRefreshState(ProtoCollectResourceBasic info)
    {
        // Has to be read before RefreshState overwrites CurState. Only a chest still in Opening
        // counts as beaten; after FinishOpen it is Opened, and the same message gives no tip.
        var isBeaten = CurState == State.Opening && info.done;
        mNetInfo = info;
        mfLastStateUpdateTime = Time.Real;
        RefreshState();
        if (!isBeaten)
            return;

        // Whoever kneels there as well has nothing left to open.
        Post(UIMsg.MsgCode.CancelOpenChest);
        ShowTip("txt_chest_beaten");
    }

    public void RefreshState()
    {
        // The server knows only done or not done, so a message without done also turns a local
        // Opening back to Normal.
        CurState = mNetInfo is { done: true } ? State.Opened : State.Normal;
        ShowState();
        Post(UIMsg.MsgCode.UpdateMiniMapIcon, this);
    }

    public void StartOpen() => ChangeOpenState(State.Opening);

    public void FinishOpen() => ChangeOpenState(State.Opened);

    /// <summary>A player who still stands before it can open it anew.</summary>
    public void AbortOpen()
    {
        ChangeOpenState(State.Normal);
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    /// <summary>Only the server closes an opened chest.</summary>
    public void ChangeOpenState(State s)
    {
        // Opened is final here; only RefreshState gets past it. The lid isn't moved either, as
        // ShowState runs from RefreshState and on loading.
        if (CurState != State.Opened)
        {
            CurState = s;
            mfLastStateUpdateTime = Time.Real;
        }
    }

    public override string ShowUIName() => CanInteract ? CollectData?.sCollectName ?? "" : "";

    public override void OnStartInteract()
    {
        if (!CanInteract || CollectData is not { } row)
            return;

        Post(CharacterMsg.MsgCode.OpenBattleChest, new OpenSyncChestData(row, NetSrl_New, Position));
        // CanInteract is false from here on, so a second call posts nothing.
        StartOpen();
    }
}
