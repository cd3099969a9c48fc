using System.Numerics;
using CSV;
using Engine;
using Wyx.Services;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Scene;

partial class MyHomeContainer
{
    const int MerchantPoint = 1;
    const int PropPoint = 3;

    readonly HashSet<int> mSpawnedFixedFunc = [];

    /// <summary>Held back for a frame: the display is not there yet while the home is built.</summary>
    readonly Queue<UIMsg> mqPendingUIMsg = [];

    /// <summary>Shows what belongs to every home from some level on.</summary>
    public void RefreshHomeFixedFunc()
    {
        foreach (var row in CSVHomeFixedFunc.DataList)
        {
            if (!(State.MainPlayerData?.Level >= row.iOpenLevel) || mSpawnedFixedFunc.Contains(row.iConfigID))
                continue;

            if (row.iType == MerchantPoint && State.HomeBlackMerchant is { } merchant)
                SpawnMerchant(row, merchant);
            else if (row is { iType: PropPoint, sModelPath: not "", fArrBornInfo: [var x, var z, var angle, ..] })
                SpawnProp(row, new Vector3(x, 0, z), angle);
        }
    }

    void SpawnMerchant(CSVHomeFixedFunc row, NetBlackMerchant merchant)
    {
        mSpawnedFixedFunc.Add(row.iConfigID);
        merchant.InitFuncData(row);
        if (merchant.NpcProperty is not { } person)
            return;

        var npc = CharacterSpawner.SpawnFriendNpc(person, person.SpawnPos, Rotation.Yaw(person.FaceAngle), false, false);
        mqPendingUIMsg.Enqueue(new UIMsg(UIMsg.MsgCode.AddCharacterIcon, npc.Srl));
        mqPendingUIMsg.Enqueue(new UIMsg(UIMsg.MsgCode.AddMerchantTalk, merchant));
    }

    void SpawnProp(CSVHomeFixedFunc row, Vector3 place, float angle)
    {
        mSpawnedFixedFunc.Add(row.iConfigID);
        var item = new SceneObject("homeFuncObj", SceneDefine.HomeNode.OrNull()?.Object) { Layer = Layers.Obstacles };
        (item.Transform.Position, item.Transform.Rotation) = (GeometryExtensions.OnGround(place), Rotation.Yaw(angle));
        var unit = item.Add<FixedUnit>();
        unit.RegisterToSceneMgr();
        ResourceManager.Instance.LoadInstance(new SceneItemLoadReq(row.sModelPath, unit.Srl));
    }

    /// <summary>Turns to the merchant while the player stands at him, and away when he doesn't.</summary>
    bool FocusMerchant(Vector3 pos)
    {
        if (State.HomeBlackMerchant is { IsCompleted: false, NpcProperty.UnitSrl: > 0 } merchant
            && Vector3.Distance(pos, merchant.Center) < merchant.Radius)
            mCachedFocus = merchant;
        else if (mCachedFocus is NetBlackMerchant)
            mCachedFocus = null;
        return mCachedFocus is NetBlackMerchant;
    }

    void PostPending()
    {
        while (mqPendingUIMsg.TryDequeue(out var message))
            WyxGameService.messageBus.Post(message);
    }
}
