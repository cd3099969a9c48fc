using Engine;

namespace Zell.UI;

/// <summary>
/// The pieces that features add to something larger, such as the heads-up display. They are made in the order of their places, whoever came
/// first, and so take steps and messages in that order.
/// </summary>
public sealed class OrderedParts<TOwner>
{
    readonly List<(int Place, Func<TOwner, INUICtrl?> Make)> parts = [];

    public static OrderedParts<TOwner> Current => World.Current.Get<OrderedParts<TOwner>>();

    /// <param name="place">Where the piece comes in the order.</param>
    /// <param name="make">Makes the piece; null where it isn't needed.</param>
    public void Add(Enum place, Func<TOwner, INUICtrl?> make)
    {
        var number = Convert.ToInt32(place, null);
        var after = parts.FindIndex(part => part.Place > number);
        parts.Insert(after < 0 ? parts.Count : after, (number, make));
    }

    public IEnumerable<INUICtrl> Make(TOwner owner) => parts.Select(part => part.Make(owner)).OfType<INUICtrl>();
}
