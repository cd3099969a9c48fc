using Game.ServerCore.pb;
using Zell.GameData;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnS2CDrawingItemsChange(PBCMD code, S2CDrawingItemsChange ret) =>
        State.MainPlayerData?.ParseDrawingItem(ret.drawingItems);

    protected override void OnS2CUnlockCarPosition(PBCMD code, S2CUnlockCarPosition ret) => NetGarageData.Own?.RecUnlockPosition(ret);

    protected override void OnS2CUnlockCar(PBCMD code, S2CUnlockCar ret) => NetGarageData.Own?.RecUnlockChariot(ret);

    protected override void OnS2CMakeCar(PBCMD code, S2CMakeCar ret) => NetGarageData.Own?.RecBuildChariot(ret);

    protected override void OnS2CUseCar(PBCMD code, S2CUseCar ret) => NetGarageData.Own?.RecUseCar(ret);

    protected override void OnS2CUnlockPartPosition(PBCMD code, S2CUnlockPartPosition ret) => NetGarageData.Own?.RecSlotUnlock(ret);

    protected override void OnS2CCarWearPart(PBCMD code, S2CCarWearPart ret) => NetGarageData.Own?.RecWearPart(ret);

    protected override void OnS2COffPart(PBCMD code, S2COffPart ret) => NetGarageData.Own?.RecUnwearPart(ret);

    protected override void OnS2CUpdateCarInfo(PBCMD code, S2CUpdateCarInfo ret) => NetGarageData.Own?.RecUpdateInfo(ret);
}
