using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets an account create its role.</summary>
sealed class RoleCreation : Feature
{
    const int LongestName = 7;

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
        if (client.Account is not { } account || Server.Players.Of(account).Any())
            return;

        var name = request.name.Trim();
        if (Refusal(name, request.roleId) is { } reason)
        {
            client.Send(new ProtoNoticeMessageResponse { content = reason });
            return;
        }

        var player = Server.Players.Create(account);
        var role = player.Get<RoleState>();
        role.Name = name;
        role.Type = request.roleId;
        role.HairStyle = request.playerHairStyle;
        role.HairColor = request.playerHairColorId;
        role.BodyColor = request.playerBodyColorId;
        role.Country = request.contry;
        Server.Create(player);
        client.Send(new ProtoCreatePlayerResponse { player = Accounts.Describe(player) });
    }

    string? Refusal(string name, int type)
    {
        if (name.Length is 0 or > LongestName || name.Any(char.IsControl))
            return $"A name has 1 to {LongestName} letters.";
        if (Server.Players.All.Any(player => player.Get<RoleState>().Name == name))
            return Server.Text("txt_server_name_taken");
        return Server.Tables.CSVCharacter.Any(row => row.iRoleType == type && row.iCanInitCreate == 1) ? null : Server.Text("txt_server_role_closed");
    }
}
