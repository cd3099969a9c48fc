using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets players end their weakness at the bonesetter's table. Nobody who is well pays for it.</summary>
sealed class FirstAid : Feature
{
    const int Weakness = 0;

    protected override void Listen() => OnLogic<ProtoHomeBuildingTreatmentRequest>(Treat);

    void Treat(Player player, ProtoHomeBuildingTreatmentRequest request)
    {
        var stock = new Materials(Server, player);
        var table = Server.Tables.Building(player.BuildingAtHand(Server, request.buildSrl)?.buildId ?? 0);
        if (table?.iFunctionType != (int)BuildingFunction.FirstAid || request.treatmentType != Weakness
            || Server.Tables.Recipe(table.sFunctionParam.Split(';')[Weakness]) is not { } recipe
            || ItemTexts.Read(recipe.sNeedItemID) is not [var need])
        {
            player.Tell("txt_server_nothing_there");
        }
        else if (player.Get<VitalState>().WeakTime < 1)
        {
            player.Tell("txt_server_not_weak");
        }
        else if (!stock.Take([(need.itemId, need.itemCount)]))
        {
            player.Tell("txt_health_need_item");
        }
        else
        {
            stock.Tell();
            new Vitals(Server, player).SetWeakTime(0);
            Server.SaveSoon();
        }
    }
}
