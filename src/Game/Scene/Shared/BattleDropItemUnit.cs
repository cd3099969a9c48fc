using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>An item on the ground of a map that the battle server keeps in step. It glows once it lies still.</summary>
public sealed class BattleDropItemUnit : SharedDrop
{
    [NotCopied] ProtoPickUpItem? mNetInfo;
    SceneObject? mDropEffect;

    public int Count => mNetInfo?.num ?? 0;

    /// <summary>The name of the player who has laid it down; empty for what has fallen by itself.</summary>
    public string Giver => mNetInfo?.giver ?? "";

    /// <summary>A friend has lost it by his death. Nobody takes that unless he means to.</summary>
    public bool IsLostByFriend { get; private set; }

    /// <summary>The player has laid it down himself, perhaps to have room for something else. He takes it back last.</summary>
    public bool IsLaidDown => Giver != "" && Giver == NetData.Instance.MainPlayerData?.Name;

    public bool FindsRoom => NetData.Instance.MainPlayerData?.CanPickUp(Items) == true;

    public override long NetSrl_New => mNetInfo?.pickUpSrl ?? 0;

    public void Init(ProtoPickUpItem ret, Vector3 src, Vector3 dest)
    {
        mNetInfo = ret;
        Hold(ret.itemid, src, dest);
        IsLostByFriend = ret.loser != "" && NetData.Instance.MainPlayerData is { } player && ret.loser != player.Name
            && (player.IsAmongFriends || player.Friends?.Knows(ret.loser) == true);
        if (IsLostByFriend)
            title = LocalData.Instance.Format("txt_gear_of_friend", title, ret.loser);
        RegisterToSceneMgr();
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        if (mNetInfo is null)
            return;

        Hop();
        mDropEffect = ResourceManager.Instance.UIAsset?.GetPrefab(LocalData.Instance.Globals.ItemEffect_1)?.Instantiate(Object);
        mDropEffect?.SetActive(false);
    }

    public override void OnStartInteract()
    {
        if (FindsRoom)
            Post(CharacterMsg.MsgCode.PickUpItem, new PickUpItemData(NetSrl_New, Position));
        else
            LargerBag.Complain();
    }

    protected override void OnLanded() => mDropEffect?.SetActive(true);
}
