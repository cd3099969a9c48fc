using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>The key for getting in. The player walks up to a vehicle of his that he sees.</summary>
partial class FetchBtnCtrl
{
    /// <summary>The player is on his way to his vehicle, to get in.</summary>
    bool isBoarding;

    /// <summary>A bicycle, a car or a plane takes one from place to place, so where it stands the key for getting in says that.</summary>
    void AnswerDriveKey()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent { IsDriving: false } player || !CanAct)
        {
            isBoarding = false;
            return;
        }

        if (isBoarding)
            Board(player);
        else if (!mDriveBtn.ActiveSelf && Input.Current.WentDown(Key.F) && !InputField.IsAnySelected && Voices.Current.IsFree(Voice.Guide))
            LookForVehicle(player);
    }

    void Board(MainPlayerComponent player)
    {
        // Whoever has clicked something else since means that, though his way leads past the vehicle.
        var isOnTheWay = player is { IsSteering: false, RecentReqType: EAIMoveType.GotoVehicle };
        isBoarding = !mDriveBtn.ActiveSelf && isOnTheWay && player.PathFinding;
        if (mDriveBtn.ActiveSelf && isOnTheWay)
            OnDriveCarBtnClick();
    }

    void LookForVehicle(MainPlayerComponent player)
    {
        var car = SceneUnitContainer.Car as ChariotComponent;
        if ((car?.Position ?? NetData.Instance.FarmMapResource?.Mount?.Center) is not { } place)
        {
            ShowTip(FindParked(player.Position) switch
            {
                null => "txt_nothing_to_drive",
                _ when Player is { IsFriendHome: true } => "txt_drive_hosts",
                NetGarageData => "txt_drive_from_garage",
                { BuildID: var mount } => HowToRide(mount),
            });
        }
        else if (car?.WhyItStands is { } reason)
        {
            ShowTip(reason);
        }
        else if (place.HorizonDistance(player.Position) >= Errand.StepsInSight)
        {
            ShowTip("txt_drive_far", NetZWaveState.NameOf(NetZWaveState.SideTowards(place - player.Position)));
        }
        else if (car is null)
        {
            ShowTip(HowToRide(Player!.MyMountId));
        }
        else
        {
            player.RequestPathMove(car.Beside(player.Position), EAIMoveType.GotoVehicle);
            isBoarding = true;
        }
    }

    /// <summary>What stands at home within some steps and takes one from place to place, or holds what does; null for nothing.</summary>
    static NetHomeBuild? FindParked(Vector3 place)
    {
        const float Near = 5;
        return HomeSceneContainer.NetBuildings.Values
            .Where(static parked => parked.BuildInfo is NetHomeBuildDriven or NetGarageData { Current: not null })
            .Where(parked => parked.Center.HorizonDistance(place) < Near)
            .MinBy(parked => parked.Center.HorizonDistance(place))?.BuildInfo;
    }

    /// <summary>At the wheel of a car one would like to drive oneself, for which one needs a van.</summary>
    static string HowToRide(int mount) =>
        mount == LocalData.Instance.Mounts[NetPlayerMapState.Mount_Car].iBuildID && NetGarageData.Own?.Current is null
            ? "txt_mount_or_van"
            : "txt_mount_only_on_map";

    static void OnDriveCarBtnClick()
    {
        if (SceneUnitContainer.Car is ChariotComponent { WhyItStands: { } reason })
            ShowTip(reason);
        else if (CanAct && SceneUnitContainer.Car is not null)
            Post(Code.OnDeriveStateSwitch, 1);
    }
}
