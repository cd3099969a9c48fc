using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnS2CDrawingItemsChange(PBCMD code, S2CDrawingItemsChange ret) =>
        State.MainPlayerData?.ParseDrawingItem(ret.drawingItems);

    protected override void OnS2CUnlockCarPosition(PBCMD code, S2CUnlockCarPosition ret) => NetGarageData.Own?.RecUnlockPosition(ret);

    protected override void OnS2CUnlockCar(PBCMD code, S2CUnlockCar ret) => NetGarageData.Own?.RecUnlockChariot(ret);

    protected override void OnS2CMakeCar(PBCMD code, S2CMakeCar ret)
    {
        NetGarageData.Own?.RecBuildChariot(ret);
        if (ret.car.car is { id: var kind })
            WelcomeRide(FormattableString.Invariant($"car{kind}"));
    }

    protected override void OnS2CUseCar(PBCMD code, S2CUseCar ret) => NetGarageData.Own?.RecUseCar(ret);

    protected override void OnS2CUnlockPartPosition(PBCMD code, S2CUnlockPartPosition ret) => NetGarageData.Own?.RecSlotUnlock(ret);

    protected override void OnS2CCarWearPart(PBCMD code, S2CCarWearPart ret) => NetGarageData.Own?.RecWearPart(ret);

    protected override void OnS2COffPart(PBCMD code, S2COffPart ret) => NetGarageData.Own?.RecUnwearPart(ret);

    protected override void OnS2CUpdateCarInfo(PBCMD code, S2CUpdateCarInfo ret) => NetGarageData.Own?.RecUpdateInfo(ret);

    /// <summary>The first words about something new to ride come before all other news.</summary>
    /// <param name="ride">How the keys of its texts end.</param>
    static void WelcomeRide(string ride)
    {
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_HeroStarUp);
        Post(UIMsg.MsgCode.TellFirst, new LevelPage(0, [], Heading: $"txt_rides_{ride}", Lines: $"txt_ride_{ride}"));
    }
}
