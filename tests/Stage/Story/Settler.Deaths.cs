using System.Numerics;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using static Stage.Story.Goods;

namespace Stage.Story;

/// <summary>How he gets over a death.</summary>
partial class Settler
{
    /// <summary>Metres from which he sees somebody.</summary>
    const float Sight = 8;

    /// <summary>Nobody lies on the ground for longer.</summary>
    const int DownSeconds = 60;

    /// <summary>The map on which his things are since his last death; 0 when he has them, or has lost them for good.</summary>
    int fallenOn;

    /// <summary>
    /// Somebody who dies on his way back to his things doesn't go there again. On a shared map a clanmate may help him up first.
    /// </summary>
    void WakeUp()
    {
        var others = Living().Where(monster => Vector3.Distance(monster.Position, Here) < Sight).Select(KindOf).ToList();
        Do("up Space");
        Game.Until(() => Sees("DeathPanel") || Saved<VitalState>().Health > 0, "his end", DownSeconds, 0.1f);
        if (Saved<VitalState>().Health > 0)
            return;

        deaths++;
        play.Output.WriteLine($"He has died on map {Map}, beside {string.Join(", ", others)}. {play.DescribePlayer()}");
        fallenOn = fallenOn == 0 ? Map : 0;
        Do("wait 1", "key Enter", "until no DeathPanel", "include _arrived");
    }

    /// <summary>After a death he is weak for some minutes, and spends them at home.</summary>
    void Recuperate()
    {
        if (Saved<VitalState>().WeakTime == 0 || Map != Home)
            return;

        Do($"skip {Saved<VitalState>().WeakTime}");
        Game.Until(() => Saved<VitalState>().WeakTime == 0, "his strength", WeakSeconds, 0.1f);
    }

    /// <summary>Goes once where he has fallen, and takes his things back from his late self. If that fails too, they are lost.</summary>
    void Reclaim()
    {
        if (fallenOn == 0)
            return;

        try
        {
            if (Saved<FieldState>().Maps.Values.SelectMany(field => field.Units).Any(IsLateSelf))
                GoBack();
        }
        catch (StageException error) when (Saved<VitalState>().Health > 0 && Map != 0 && !IsHeldUp)
        {
            play.Output.WriteLine($"His things are lost: {error.Message}");
        }

        fallenOn = 0;
    }

    void GoBack()
    {
        GoHome();
        Arm();
        Provision(3);
        if (fallenOn != Home)
            Travel(fallenOn);
        if (Living().FirstOrDefault(monster => monster is PlayerMonsterComponent) is { } self)
        {
            WalkAlert(Game, self.Position, Sight);
            Fight(self);
            Game.Run(2);
        }

        TakeBack();
    }

    /// <summary>Searches what has fallen from his late self, or lies at home where he has died, and dresses.</summary>
    void TakeBack()
    {
        while (FreeCells > 0 && OwnBag() is { } bag)
        {
            Empty(bag.Center, 0);
            Dress();
        }
    }

    static bool IsLateSelf(FieldUnit unit) => unit.Resource is { resType: UnitKind.PlayerZombie, items.Count: > 0 };

    /// <summary>What has fallen from his late self, or lies at home where he has died.</summary>
    static ResBag? OwnBag() => NetData.Instance.FarmMapResource is { } field
        ? field.mCollectableRes.Values.OfType<ResBag>().FirstOrDefault(bag =>
            bag.IsReady && field.GetFarmResProperty<FarmNetMonsterProperty>(bag.ResSrl)?.RoleZombieForm is not null)
        : null;

    /// <summary>Puts on what he has in his bags for parts of him that are bare.</summary>
    void Dress()
    {
        foreach (var id in Carried.Where(id => id is >= FirstClothes and < FirstFood).Distinct().ToList())
        {
            if (!Saved<Belongings>().Worn.ContainsKey(PlaceOf(id)))
                PutOn(id);
        }
    }

    /// <summary>The part of him that a piece of clothing covers, or his back for a bag.</summary>
    int PlaceOf(int id) => Tables.Equipment(id)?.iEquipPos ?? WornAt.ExtraBag;
}
