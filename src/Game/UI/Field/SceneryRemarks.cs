using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>What there is to be said of something that a player clicks though it is of no use: a tree that stays, a bench, his dog.</summary>
static class SceneryRemarks
{
    /// <summary>Metres between the pointer and the middle of a dog that is meant, and how high that is.</summary>
    const float DogLength = 0.7f, DogHeight = 0.4f;

    /// <summary>Answers what is said; null when nothing of that kind lies under the pointer.</summary>
    /// <param name="ray">Through the pointer.</param>
    /// <param name="ground">Where it meets the ground.</param>
    /// <param name="isTree">A tree of the scenery is there.</param>
    public static string? Find(Ray ray, Vector3 ground, bool isTree)
    {
        var texts = LocalData.Instance;
        if (FindDog(ray) is { } dog)
        {
            PlaceSound.Play(PlaceSound.Bark, dog.Position);
            return texts.Format("txt_dog_petted", dog.CProperty?.Name);
        }

        if (isTree)
            return texts.GetString("txt_collect_tree_stays");

        var isHidden = HouseWay.FindHidden(ray);
        foreach (var building in HomeSceneContainer.NetBuildings.Values)
        {
            if (IsOrnament(building) && Covers(building, ray, ground) && !isHidden(building.Center))
                return texts.LanguageParseData.GetStringFromNowLanguage(texts.ItemAll.GetValueOrDefault(building.BuildInfo.BuildID)?.sDesc ?? "");
        }

        return Curios.Find(ray, ground);
    }

    static HomePetComponent? FindDog(Ray ray) => SceneUnitContainer.FriendPlayers.OfType<HomePetComponent>().FirstOrDefault(dog =>
        Vector3.Cross(dog.Position + Vector3.UnitY * DogHeight - ray.Origin, ray.Direction).Length() < DogLength);

    static bool IsOrnament(HomeNetBuildProp building) =>
        building.ModelData is { iFunctionType: NetHomeBuild.functype_normal, iType: not NetHomeBuild.type_base };

    static bool Covers(HomeNetBuildProp building, Ray ray, Vector3 ground) =>
        SceneUnitContainer.GetUnit<HomeUnit>(building.UnitSrl) is { mBound: { Size.Y: > 0 } body } && body.IsBetween(ray.Origin, ground);
}
