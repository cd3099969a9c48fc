using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Sends heroes out for things, also while nobody plays, and sells places for more errands.</summary>
sealed class Errands : Feature
{
    const int Sends = 1;

    /// <summary>Seconds by which the client may think an errand over before the server does.</summary>
    const int Slack = 5;

    public static int PlacesOf(LocalServer server, Player player)
    {
        var roster = player.Get<Roster>();
        return server.Tables.CSVHeroTaskPos.Count(row => roster.HasAllPlaces || row.iInitUnlock != 0) + roster.BoughtPlaces;
    }

    /// <summary>A hero who is called back early brings nothing.</summary>
    public void Recall(Player player, Hero hero)
    {
        var errand = Find(hero.Action.sendId);
        var seconds = SecondsOut(hero);
        hero.Rest(Server.Clock.Now);
        Server.Feature<Heroes>().Tell(player, hero);
        if (errand is null || seconds + Slack < errand.iDuration || Yield(errand, hero.Stars) is not [_, ..] items)
            return;

        PostOffice.Give(Server, player, errand.sTaskName, items);
        player.Tell("txt_server_errand_yield", Server.Tables.RowOf(hero).sName, Server.NamesOf(items));
    }

    protected internal override void OnCreated(Player player) => player.Get<Roster>().HasAllPlaces = false;

    /// <summary>The client looks for what waits only when it is told something.</summary>
    protected internal override void OnSecond(Player player)
    {
        foreach (var hero in player.Get<Roster>().Heroes)
        {
            if (hero is not { State: HeroState.HERO_SENDING, IsBack: false } || SecondsOut(hero) <= Find(hero.Action.sendId)?.iDuration)
                continue;

            hero.IsBack = true;
            Server.Feature<Heroes>().TellAll(player);
        }
    }

    protected override void Listen()
    {
        OnLogic<C2SUnlockField>(BuyPlace);
        OnLogic<C2SHeroSend>((player, request) =>
        {
            var hero = player.Get<Roster>().Find(request.heroId);
            if (request.type == Sends)
                Send(player, hero, request);
            else if (hero?.State == HeroState.HERO_SENDING)
                Recall(player, hero);
            else
                Server.Feature<Heroes>().TellAll(player);
        });
    }

    void BuyPlace(Player player, C2SUnlockField request)
    {
        if (request.index == PlacesOf(Server, player) + 1
            && Server.Tables.CSVHeroTaskPos.Find(row => row.iID == request.index) is { } place)
        {
            if (player.SpendGold(place.iUnlockGold))
                player.Get<Roster>().BoughtPlaces++;
            else
                player.Tell("txt_server_no_gold");
        }

        Server.SaveSoon();
        Server.Feature<Heroes>().TellAll(player);
    }

    void Send(Player player, Hero? hero, C2SHeroSend request)
    {
        if (hero?.State != HeroState.HEROE_IDLE)
        {
            player.Tell("txt_server_hero_busy");
        }
        else if (Find(request.taskId) is not { } errand || request.index < 1 || request.index > PlacesOf(Server, player)
            || player.Get<Roster>().Heroes.Exists(other => other.Action.sendIndex == request.index))
        {
            player.Tell("txt_server_hero_place");
        }
        else if (hero.Energy < errand.ienergyCost)
        {
            player.Tell("txt_server_hero_tired", Server.Tables.RowOf(hero).sName);
        }
        else
        {
            hero.Energy -= errand.ienergyCost;
            hero.Action = new()
            {
                state = (int)HeroState.HERO_SENDING,
                sendId = errand.iID,
                sendStartTime = Server.Clock.Now,
                sendIndex = request.index,
            };
            Server.Feature<Heroes>().Tell(player, hero);
        }
    }

    /// <summary>Draws things until nothing is cheap enough for what is left of the errand's worth.</summary>
    List<ProtoBaseItem> Yield(CSVHeroTask errand, int stars)
    {
        var worth = ErrandRules.WorthOf(errand, stars);
        var goods = errand.iListOptionalResourceType.Zip(errand.iListItemValue, (id, value) => (Id: id, Value: value)).ToList();
        var drawn = new List<int>();
        while (goods.FindAll(good => good.Value > 0 && good.Value <= worth) is [_, ..] affordable)
        {
            var (id, value) = affordable[Server.Dice.Next(affordable.Count)];
            drawn.Add(id);
            worth -= value;
        }

        return [.. drawn.CountBy(id => id).Select(same => new ProtoBaseItem { itemId = same.Key, itemCount = same.Value })];
    }

    long SecondsOut(Hero hero) => (Server.Clock.Now - hero.Action.sendStartTime) / Second;

    CSVHeroTask? Find(int id) => Server.Tables.CSVHeroTask.Find(row => row.iID == id);
}
