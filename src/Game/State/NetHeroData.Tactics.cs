using Engine;

namespace Zell.GameData;

partial class NetHeroData
{
    const string AtkKey = "HEROATKSTATE";

    public EHeroAtkState2 AtkState2 { get; private set; } = (EHeroAtkState2)Settings.Current.GetInt(AtkKey + 2);
}
