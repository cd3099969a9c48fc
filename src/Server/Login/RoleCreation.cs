using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Lets an account create its role.</summary>
sealed class RoleCreation : Feature
{
    const int LongestName = 7;

    /// <summary>Where people come from who belong to none of the shores.</summary>
    const int TheValley = 9;

    protected override void Listen() => Server.Lobby.Handlers.On<ProtoCreatePlayerRequest>(Create);

    protected internal override void OnCreated(Player player)
    {
        var role = player.Get<RoleState>();
        var kind = Server.Tables.CSVCharacter.First(row => row.iRoleType == role.Type);
        var vitals = player.Get<VitalState>();
        vitals.Health = kind.iMaxHP;
        vitals.Hunger = kind.iMaxHunger;
        vitals.Thirst = kind.iMaxThirsty;
        vitals.Mind = kind.iMaxBrain;
        vitals.Stamina = kind.iMaxStamina;
    }

    void Create(LobbyClient client, ProtoCreatePlayerRequest request)
    {
        if (client.Account is not { } account)
            return;

        // A client that asks again has missed the first answer.
        if (Server.Players.Of(account).FirstOrDefault() is { } made)
        {
            client.Send(new ProtoCreatePlayerResponse { player = Accounts.Describe(made) });
            return;
        }

        var name = request.name.Trim();
        if (Refusal(account, name, request.roleId) is { } reason)
        {
            client.Tell(Server.Text(reason, LongestName));
            return;
        }

        var player = Server.Players.Create(account);
        var role = player.Get<RoleState>();
        role.Name = name;
        role.Type = request.roleId;
        role.HairStyle = Server.Tables.CSVCharacter.First(row => row.iRoleType == role.Type).iHairStyle;
        role.HairColor = Known(request.playerHairColorId, Server.Tables.CSVHairColor.Select(row => row.iHairColorID));
        role.BodyColor = Known(request.playerBodyColorId, Server.Tables.CSVBodyColor.Select(row => row.iBodyColorID));
        role.Country = KnownHome(request.contry, Server.Tables);
        Server.Create(player);
        client.Send(new ProtoCreatePlayerResponse { player = Accounts.Describe(player) });
    }

    /// <summary>The chosen id if there is such a one, else the first.</summary>
    public static int Known(int chosen, IEnumerable<int> ids) => ids.Contains(chosen) ? chosen : ids.FirstOrDefault();

    /// <summary>The chosen shore, or the valley.</summary>
    public static int KnownHome(int chosen, TableSet tables) =>
        chosen == TheValley ? chosen : Known(chosen, tables.CSVGlobalMap.Select(row => row.iNationID));

    /// <summary>The key of a text. No blank is fit: only the players that the server plays itself have a surname.</summary>
    string? Refusal(string account, string name, int type)
    {
        if (name.Length is 0 or > LongestName || !name.EnumerateRunes().All(Letters.CanBeDrawn))
            return "txt_server_name_unfit";
        if (Server.Players.Named(name) is not null || Server.Players.Of(name).Any() || Server.Get<AccountKeys>().IsOfAnother(name, account))
            return "txt_server_name_taken";
        return Server.Tables.CSVCharacter.Any(row => row.iRoleType == type && row.iCanInitCreate == 1) ? null : "txt_server_role_closed";
    }
}
