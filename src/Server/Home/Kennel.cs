using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>For how many seconds each dog has worked since he last grew hungrier, by kennel.</summary>
[Saved("dogs")]
public sealed class DogState
{
    public Dictionary<long, int> Worked { get; set; } = [];
}

/// <summary>A kennel and its dog, brought up to the present. It is made for one task and then dropped.</summary>
sealed class Kennel
{
    /// <summary>A dog never has fewer hit points. With so few he lies in his kennel until he is fed.</summary>
    public const int Beaten = 1;

    /// <summary>Hit points that a point of what he has eaten gives back.</summary>
    const int MendedByFood = 3;

    const int FetchSkill = 0;
    const int DogFood = 3;
    const int LeastPrey = 2;
    const int MostPrey = 4;

    readonly LocalServer server;
    readonly Player player;
    readonly long serial;
    readonly ProtoHomeDogHouseFucntion dog;
    readonly CSVDogHouse row;

    Kennel(LocalServer server, Player player, ProtoHomeBuilding record, CSVDogHouse row)
    {
        this.server = server;
        this.player = player;
        serial = record.buildSrl;
        dog = record.dogHouseFucntion!;
        this.row = row;
        Run(player.Get<HomeClock>().Pass(serial, server.Clock.Now));
    }

    public bool CanFetch => row.iExtraSkillId == FetchSkill && !IsHurt && dog.skilBackItem is { skillRecoverTime: 0 };

    public bool IsHurt => dog.hp <= Beaten;

    /// <summary>He has fetched a bag, and takes longer to get over it than a dog who has eaten.</summary>
    public bool SleepsHungry => dog is { dogPower: 0, skilBackItem.skillRecoverTime: > 0 };

    public string Name => server.Tables.Monster(row.iMonsterID)?.sName ?? "";

    bool IsHunting => dog.skillHunting is { isHunting: true };

    bool IsFull => dog.dogPower >= row.iMaxHunger && dog.hp >= row.iMaxLife;

    /// <summary>Null when the building is no kennel.</summary>
    public static Kennel? Of(LocalServer server, Player player, ProtoHomeBuilding? record) =>
        record is { dogHouseFucntion: not null } && server.Tables.CSVDogHouse.Find(row => row.iBuildID == record.buildId) is { } row
            ? new Kennel(server, player, record, row)
            : null;

    /// <summary>What a guest sees of it: whether the dog is out, at his master's side or in the kennel.</summary>
    public static ProtoHomeDogHouseFucntion Outside(ProtoHomeDogHouseFucntion dog)
    {
        var isTired = dog.hp <= Beaten || dog.skilBackItem is { skillRecoverTime: > 0 };
        return new()
        {
            hp = isTired ? Beaten : Beaten + 1,
            skillHunting = dog.skillHunting is { isHunting: var isOut } ? new() { isHunting = isOut } : null,
            skilBackItem = dog.skilBackItem is null ? null : new(),
        };
    }

    public void Tell() => player.Send(new ProtoHomeBuidingFucntionUpdateResponse { buildSrl = serial, dogHouseFucntion = dog });

    /// <summary>
    /// The dog eats until he is fed and well: first from the bowl, then what his owner has for him. Answers the key of a refusal, or null.
    /// </summary>
    public string? Feed()
    {
        if (IsHunting || IsFull)
            return IsHunting ? "txt_server_dog_out" : "txt_server_dog_full";

        var larder = new Materials(server, player);
        List<(int, int)> eaten = [];
        while (!IsFull && (dog.foodItem is not null || Serve(larder)))
        {
            eaten.Add((dog.foodItem!.itemId, 1));
            EatOne();
        }

        larder.Tell();
        if (eaten.Count == 0)
            return "txt_server_bowl_empty";

        player.Remark("txt_server_dog_ate", Name, server.NamesOf(Goods.Sum(eaten)));
        return null;
    }

    /// <summary>A dog who has eaten gets over his wounds by and by, also in the middle of a fight.</summary>
    public void LickWounds()
    {
        if (IsHurt || IsHunting || dog.hp >= row.iMaxLife || dog.dogPower < 1)
            return;

        dog.dogPower--;
        dog.hp = Math.Min(row.iMaxLife, dog.hp + MendedByFood);
        Tell();
    }

    /// <summary>Answers the key of a refusal, or null.</summary>
    public string? StartHunt()
    {
        if (dog.skillHunting is not { isHunting: false } hunt)
            return "txt_server_dog_out";
        if (dog.dogPower < 1 || IsHurt)
            return "txt_doHouse_need_food";
        if (hunt.produceItems.Count >= row.iHunterBagNum)
            return "txt_server_dog_bag_full";

        hunt.isHunting = true;
        hunt.finshHuntingTime = Math.Max(1, row.iProductTime);
        return null;
    }

    public void Fetch() => dog.skilBackItem!.skillRecoverTime = row.iSkillSlowRec;

    /// <summary>The bowl, or else what the dog has hunted.</summary>
    public Container? Open(ProductionItemTypes part)
    {
        if (part != ProductionItemTypes.DogFood)
            return OpenPrey();

        List<ProtoInventoryItem> bowl = dog.foodItem is { } food ? [food] : [];
        return new(server.Tables, bowl, 1, player.Get<Belongings>().NewSerial, _ =>
        {
            dog.foodItem = bowl.FirstOrDefault();
            Tell();
        })
        { Takes = stack => WorthOf(stack) > 0 };
    }

    Container? OpenPrey() => dog.skillHunting is { } hunt
        ? new(server.Tables, hunt.produceItems, row.iHunterBagNum, player.Get<Belongings>().NewSerial, _ => Tell()) { Takes = _ => false }
        : null;

    int WorthOf(ProtoInventoryItem food) => server.Tables.Item(food.itemId) is { iParamType: DogFood } item ? item.iParamValue : 0;

    /// <summary>Puts a piece into the bowl of what nobody else eats, or else of the cheapest; false when there is none.</summary>
    bool Serve(Materials larder)
    {
        var food = server.Tables.CSVItemAll.Where(item => item.iParamType == DogFood)
            .OrderBy(item => item.iItemType != (int)ItemTypes.DogFood).ThenBy(item => item.fItemValue).FirstOrDefault(item => larder.Take([(item.iItemID, 1)]));
        if (food is not null)
            dog.foodItem = new() { itemSrl = player.Get<Belongings>().NewSerial(), itemId = food.iItemID, itemCount = 1 };
        return food is not null;
    }

    void EatOne()
    {
        var food = dog.foodItem!;
        dog.dogPower = Math.Min(row.iMaxHunger, dog.dogPower + WorthOf(food));
        dog.hp = Math.Min(row.iMaxLife, dog.hp + WorthOf(food));
        dog.foodItem = --food.itemCount > 0 ? food : null;
    }

    /// <summary>Only hunting and recovering make hungry. A dog who is at home then helps himself from the bowl.</summary>
    void Run(int seconds)
    {
        var worked = player.Get<DogState>().Worked;
        for (; seconds > 0 && (IsHunting || dog.skilBackItem is { skillRecoverTime: > 0 }); seconds--)
        {
            if (dog.skilBackItem is { } rest)
                rest.skillRecoverTime = Math.Max(0, rest.skillRecoverTime - (dog.dogPower > 0 ? Math.Max(1, row.iSkillFastRec) : 1));
            else if (--dog.skillHunting!.finshHuntingTime <= 0)
                ComeHome(dog.skillHunting);
            worked[serial] = (worked.GetValueOrDefault(serial) + 1) % Math.Max(1, row.iConsumeHunger);
            if (worked[serial] == 0)
                dog.dogPower = Math.Max(0, dog.dogPower - 1);
            if (dog is { dogPower: 0, foodItem: not null } && !IsHunting)
                EatOne();
        }
    }

    void ComeHome(ProtoDogSkillHunting hunt)
    {
        hunt.isHunting = false;
        hunt.finshHuntingTime = 0;
        foreach (var kind in row.sProductItemIDs.Split(';'))
        {
            if (Numbers.TryInt(kind, out var id))
                OpenPrey()!.Add(id, server.Dice.Next(LeastPrey, MostPrey + 1));
        }
    }
}
