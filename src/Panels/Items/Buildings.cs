using Zell.GameData;

namespace Zell.UI;

/// <summary>Finds the buildings that hold items, and names them for requests.</summary>
static class Buildings
{
    /// <summary>In the home that is shown, or else in the player's own: his vehicle goes with him.</summary>
    public static T? Find<T>(long serial)
        where T : NetHomeBuild =>
        NetData.Instance.HomeData?.GetBuilding<T>(serial) ?? NetData.Instance.MyHomeData?.GetBuilding<T>(serial);

    public static bool IsMine(long serial) => NetData.Instance.MyHomeData?.Contains(serial) == true;

    /// <summary>All buildings of other people's homes are of one kind.</summary>
    public static ItemPlace Place(long serial, InventoryTypes kindAtHome, ProductionItemTypes part) =>
        new(IsMine(serial) ? kindAtHome : InventoryTypes.RobBuildBox, part, serial);

    public static ItemPlace BoxPlace(long serial) => Place(serial, InventoryTypes.BuildBox, ProductionItemTypes.None);

    public static ItemPlace LuggagePlace(long serial) =>
        Place(serial, Find<NetHomeBuildBike>(serial) is null ? InventoryTypes.Car : InventoryTypes.Bike, ProductionItemTypes.LuggageItem);
}
