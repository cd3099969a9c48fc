using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets players unlock further roles in the spare room, create them and change to them.</summary>
sealed class RestRoom : Feature
{
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => new Household(Server, player).Seat();

    protected override void Listen()
    {
        OnLogic<ProtoUnlockRestRoleRequest>((player, request) => At(player, request.builderSrl, people => Unlock(player, people, request)));
        OnLogic<ProtoCreateRestRoleRequest>((player, request) => At(player, request.builderSrl, people => Create(player, people, request)));
        OnLogic<ProtoChangeRestRoleRequest>((player, request) => At(player, request.srl, people => Change(player, people, request)));
        On<HomeShown>(shown => new Household(Server, shown.Owner).Seat());
    }

    /// <param name="player">The player who asks.</param>
    /// <param name="couch">Where he says he stands.</param>
    /// <param name="act">Answers the key of a refusal, or null.</param>
    void At(Player player, long couch, Func<Household, string?> act)
    {
        var people = new Household(Server, player);
        if ((player.BuildingAtHand(Server, couch)?.restRoomFunction is null ? "txt_server_not_at_home" : act(people)) is { } refusal)
        {
            player.Tell(refusal);
            return;
        }

        people.Seat();
        Server.SaveSoon();
    }

    string? Unlock(Player player, Household people, ProtoUnlockRestRoleRequest request)
    {
        if (Server.Tables.Role(request.roleId) is not { iCanInitCreate: > 0 } kind || people.Has(kind.iRoleType))
            return "txt_server_role_closed";

        if (!people.State.Unlocked.Contains(kind.iRoleType))
        {
            var stock = new Materials(Server, player);
            var price = ItemTexts.Read(kind.sUnlockItem);
            if (price.Count == 0 || !stock.Take(price.ConvertAll(static item => (item.itemId, item.itemCount))))
                return "txt_no_enough_item_unlock_role";

            stock.Tell();
            people.State.Unlocked.Add(kind.iRoleType);
        }

        player.Send(new ProtoUnlockRestRoleResponse { builderSrl = request.builderSrl, roleId = kind.iRoleType });
        return null;
    }

    string? Create(Player player, Household people, ProtoCreateRestRoleRequest request)
    {
        var tables = Server.Tables;
        if (tables.Role(request.roleId) is not { } kind || people.Has(kind.iRoleType) || !people.State.Unlocked.Contains(kind.iRoleType))
            return "txt_server_role_closed";

        var person = people.Newcomer(kind);
        person.playerHairColorId = RoleCreation.Known(request.playerHairColorId, tables.CSVHairColor.Select(row => row.iHairColorID));
        person.playerBodyColorId = RoleCreation.Known(request.playerBodyColorId, tables.CSVBodyColor.Select(row => row.iBodyColorID));
        person.contry = RoleCreation.KnownHome(request.contry, tables);
        people.State.People.Add(person);
        player.Send(new ProtoCreateRestRoleResponse { builderSrl = request.builderSrl, restRole = person });
        return null;
    }

    static string? Change(Player player, Household people, ProtoChangeRestRoleRequest request)
    {
        if (people.IsAsleep(people.PlayedRole) || people.IsAsleep(request.restRoleId))
            return "txt_rest_role_sleeping";
        if (people.Awake.Find(person => person.roleId == request.restRoleId) is not { } next)
            return "txt_server_nobody_rests";

        // The client shows the new person as soon as it hears of the change, with the attributes that it has by then.
        var resting = people.Become(next);
        people.TellBody();
        player.Send(new ProtoChangeRestRoleResponse { srl = request.srl, restRole = resting, update = next });
        return null;
    }
}
