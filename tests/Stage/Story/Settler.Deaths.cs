using System.Numerics;
using Rules;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;

namespace Stage.Story;

/// <summary>How he gets over a death.</summary>
partial class Settler
{
    /// <summary>Metres from which he sees somebody.</summary>
    const float Sight = 8;

    /// <summary>He has died since he last had all that he owns, and gone back for it.</summary>
    bool hasGoneBack;

    /// <summary>After a death he is weak for some minutes.</summary>
    void Recuperate()
    {
        Heed();
        Do($"skip {Saved<VitalState>().WeakTime}");
        Game.Until(() => Saved<VitalState>().WeakTime == 0, "his strength", WeakSeconds, 0.1f);
    }

    /// <summary>Goes once where he has fallen, and takes his things back from his late self. If that fails too, they are lost.</summary>
    void Reclaim(int map)
    {
        hasGoneBack = !hasGoneBack;
        if (!hasGoneBack || !Saved<FieldState>().Maps.Values.SelectMany(field => field.Units).Any(IsLateSelf))
            return;

        try
        {
            GoHome();
            Arm();
            Provision(3);
            Travel(map);
            if (Living().FirstOrDefault(monster => monster is PlayerMonsterComponent) is not { } self)
                throw new StageException("He doesn't find himself");

            WalkAlert(Game, self.Position, Sight);
            Fight(self);
            Game.Run(2);
            while (FreeCells > 0 && NetData.Instance.FarmMapResource!.mCollectableRes.Values.FirstOrDefault(box =>
                box is ResBag && !box.Empty && Vector3.Distance(box.Center, self.Position) < 3) is { } own)
            {
                Empty(own.Center, 0);
                Dress();
            }

            hasGoneBack = false;
        }
        catch (StageException error)
        {
            play.Output.WriteLine($"His things are lost: {error.Message}");
        }
    }

    static bool IsLateSelf(FieldUnit unit) => unit.Resource is { resType: UnitKind.PlayerZombie, isDone: false };

    /// <summary>Puts on what he has in his bags for parts of him that are bare.</summary>
    void Dress()
    {
        foreach (var id in Carried.Where(id => id is >= FirstClothes and < FirstFood).Distinct().ToList())
        {
            var place = Tables.CSVEquipment.Find(row => row.iEquipID == id)?.iEquipPos ?? WornAt.ExtraBag;
            if (!Saved<Belongings>().Worn.ContainsKey(place))
                PutOn(id);
        }
    }
}
