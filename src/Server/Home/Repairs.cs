using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Lets players mend the traps that have sprung, the fences that have fallen, and what else the late have beaten.</summary>
sealed class Repairs : Feature
{
    /// <summary>Tells how a trap or fence stands.</summary>
    public static void Tell(Player player, ProtoHomeBuilding record) => player.Send(new ProtoHomeBuidingFucntionUpdateResponse
    {
        buildSrl = record.buildSrl,
        trapperFunction = record.trapperFunction,
        trapFunction = record.trapFunction,
    });

    protected override void Listen()
    {
        OnLogic<ProtoAddComponentToTrapperRequest>(AddPart);
        OnLogic<ProtoRepairHomeTrapperRequest>(Mend);
    }

    /// <summary>The trap or fence at which a player stands; null for anything else.</summary>
    Mendable? Find(Player player, long serial) =>
        player.BuildingAtHand(Server, serial) is { } record and ({ trapperFunction: not null } or { trapFunction: not null })
        && Server.Tables.Building(record.buildId) is { } model
        && Server.Tables.Recipe(model.sFunctionParam.Split(';')[0]) is { } recipe
            ? new(record, model, record.trapperFunction?.component ?? record.trapFunction!.component, recipe)
            : null;

    /// <summary>Takes of a stack only what is still lacking. Parts can be laid in before anything is broken.</summary>
    void AddPart(Player player, ProtoAddComponentToTrapperRequest request)
    {
        var bags = new Bags(Server, player);
        if (Find(player, request.buildSrl) is not { } defence
            || (bags.Pocket.Find(request.itemSrl) ?? bags.ExtraBag.Find(request.itemSrl)) is not { } stack
            || Math.Min(stack.itemCount, defence.Lacks(stack.itemId)) is not (> 0 and var count))
        {
            bags.Refuse();
            return;
        }

        if (defence.Parts.Find(part => part.itemId == stack.itemId) is { } begun)
            begun.itemCount += count;
        else
            defence.Parts.Add(new() { itemId = stack.itemId, itemCount = count });
        bags.HolderOf(stack)!.Grow(stack, -count);
        bags.Tell();
        Tell(player, defence.Record);
        Server.SaveSoon();
    }

    /// <summary>What hasn't been laid in comes from wherever things are made of.</summary>
    void Mend(Player player, ProtoRepairHomeTrapperRequest request)
    {
        if (Server.Feature<Waves>().Mend(player, request.buildSrl))
            return;

        if (Find(player, request.buildSrl) is not { IsBroken: true } broken)
        {
            player.Tell("txt_server_not_broken");
            return;
        }

        var stock = new Materials(Server, player);
        if (!stock.Take(broken.Needs.ConvertAll(need => (need.Id, broken.Lacks(need.Id)))))
        {
            player.Tell("txt_build_levelup_no_material");
            return;
        }

        stock.Tell();
        player.Get<WaveState>().Beaten.Remove(request.buildSrl);
        broken.Parts.Clear();
        broken.Record.trapperFunction?.state = 0;
        broken.Record.trapFunction?.hp = broken.Model.iMaxHP;
        Tell(player, broken.Record);
        Server.SaveSoon();
    }

    sealed record Mendable(ProtoHomeBuilding Record, CSVHomeBuildModel Model, List<ProtoBaseItem> Parts, CSVProductRecipe Recipe)
    {
        public bool IsBroken => Record is { trapperFunction.state: > 0 } or { trapFunction.hp: < 1 };

        public List<(int Id, int Count)> Needs { get; } = HomeRules.ParseItems(Recipe.sNeedItemID);

        public int Lacks(int itemId) =>
            Needs.Find(need => need.Id == itemId).Count - (Parts.Find(part => part.itemId == itemId)?.itemCount ?? 0);
    }
}
