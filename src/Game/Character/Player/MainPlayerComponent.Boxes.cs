using System.Numerics;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>Seconds that a box of a raided home takes once its lock is picked.</summary>
    const float HomeBoxTime = 5;

    /// <summary>The player kneels at a box.</summary>
    bool mIsOpenChest;

    public void SetOpenChestMotionState()
    {
        if (mIsOpenChest)
            return;

        mIsOpenChest = true;
        mWeaponEquip?.Show(false);
        if (myPlayerInfo?.csvData.iListBoxSkill is [var skill, ..])
            UseSkill(skill);
    }

    /// <summary>A blow that his clothes take whole can't be seen, so he reads why he has left off.</summary>
    void LeaveBoxWhenStruck()
    {
        if (mIsOpenChest)
            ShowTip("txt_struck_no_time");
        CancelOpenBox();
    }

    public void CancelOpenBox()
    {
        if (!mIsOpenChest)
            return;

        mIsOpenChest = false;
        mWeaponEquip?.Show(true);
        SkillMgr?.ForceStopSkill();
        SendUdpMove(UdpCharacterMoveStatus.STOP);
        Post(UIMsg.MsgCode.CancelOpenChest);
        if (NetData.Instance.GuideInfo?.CurGuide is not null)
            Post(UIMsg.MsgCode.ShowHideFullScreenMask, false);
    }

    /// <param name="resSrl">Null ends the opening.</param>
    void GoToMapBox(long? resSrl)
    {
        if (resSrl is not { } srl || NetData.Instance.FarmMapResource is null)
        {
            CancelOpenBox();
        }
        else if (CanUseSkill() && FindResource(srl) is { CollectData: { } row } box && FindStand(srl, out var stand))
        {
            var chest = NetData.Instance.FarmMapResource.GetFarmInMapBox(srl);
            var place = (chest is null ? null : FindStandAt(chest, Position, FewSteps)) ?? FixUp(stand);
            WalkThen(place, new DelayCastOpenchest(this, srl, place, box.SpawnPos, row.fCollectTime, OpenChestData.OpenType.ResMap));
        }
    }

    /// <param name="buildSrl">Null ends the opening.</param>
    void GoToHomeBox(long? buildSrl)
    {
        if (buildSrl is not { } srl)
        {
            CancelOpenBox();
        }
        else if (FindBuilding(srl) is { } box)
        {
            var place = FixUp(box.Center);
            WalkThen(place, new DelayCastOpenchest(this, srl, place, box.Center, HomeBoxTime, OpenChestData.OpenType.RobHome));
        }
    }

    /// <param name="chest">A chest to walk to, the place of one within reach, or null to end the opening.</param>
    void GoToSyncChest(object? chest)
    {
        switch (chest)
        {
            case null:
                CancelOpenBox();
                break;
            case OpenSyncChestData data:
                var place = FixUp(data.ChestPos);
                WalkThen(place, new DelayCastOpenSyncChest(this, data.ChestNetSrl, place));
                break;
            case Vector3 position:
                FaceAtOnce(position);
                SetOpenChestMotionState();
                AnimController?.OnIdleStateSwitch();
                break;
        }
    }
}
