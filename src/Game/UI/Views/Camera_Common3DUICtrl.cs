using System.Numerics;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows a member of a team in a small square picture.</summary>
public sealed class Camera_Common3DUICtrl : ModelView
{
    static readonly Vector3 Place = new(0, -1, 5);

    public void OpenSelf(int size, int index)
    {
        Open(PathDef.CommonGroup.Camera_Common3DUI, "ObjTrans", size, size, index * -Distance);
        SwitchLightOff();
    }

    /// <summary>Shows a member in what the lobby says that he wears.</summary>
    public void RestToCharacterInfo(NetTeamMember? data) =>
        ResetPlayer(data?.Info is { } info ? new NetCharacterInfo(0, Describe(info, data.mNetTeamMemberEquips)) : null);

    public void ResetPlayer(NetCharacterInfo? info)
    {
        ClearStage();
        if (info is null)
            return;

        Put(CharacterSpawner.SpawnUIDisplayPlayer(info, default, Quaternion.Identity, Layer));
        _ObjTrans?.LocalPosition = Place;
    }

    static ProtoPlayerInfo Describe(ProtoTeamMember info, NetTeamMemberEquips? looks)
    {
        return new()
        {
            playerId = info.playerId,
            playerName = info.name,
            roleId = info.roleId,
            playerLevel = info.level,
            curHP = 1,
            playerHairStyle = looks?.mPlayerHairStyle ?? 0,
            playerHairColorId = looks?.mPlayerHairColorId ?? 0,
            playerBodyColorId = looks?.mPlayerBodyColorId ?? 0,
            roleEquips = new()
            {
                weaponInfo = Worn(looks?.mWeapon),
                ChestInfo = Worn(looks?.mChest),
                HeadInfo = Worn(looks?.mHead),
                LegInfo = Worn(looks?.mLeg),
                ShoesInfo = Worn(looks?.mShoes),
                PackageInfo = Worn(looks?.mBag),
            },
        };

        static ProtoInventoryItem? Worn(int? itemId) =>
            itemId > 0 ? new() { itemId = itemId.Value, itemCount = 1, equipAttr = new() { durabilityCurrent = 1 } } : null;
    }
}
