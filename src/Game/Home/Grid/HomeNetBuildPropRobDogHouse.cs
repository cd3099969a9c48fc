using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>The place of a kennel in a raided home. It can't be broken.</summary>
public sealed class HomeNetBuildPropRobDogHouse(NetHomeBuild buildInfo) : HomeNetBuildProp(buildInfo)
{
    /// <summary>Null until the dog has come out.</summary>
    public HomePetProperty? PetProperty { get; private set; }

    public void AttachProperty(HomePetProperty pet) => PetProperty = pet;
}
