using Engine;
using Zell.Character;

namespace Zell.GameData;

/// <summary>Somebody who has come to the home to trade.</summary>
public interface IHomeMerchant
{
    /// <summary>A marker points at him while he is off screen.</summary>
    bool UseMarker { get; }

    Color MarkerColor { get; }

    /// <summary>He has nothing more to trade.</summary>
    bool IsCompleted { get; }

    /// <summary>Null until he stands in the scene.</summary>
    MerchantNpcProperty? NpcProperty { get; }
}
