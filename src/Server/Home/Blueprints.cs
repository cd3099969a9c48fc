/*
 * Keeps what each player knows in BlueprintState, and turns requests, levels gained, survived
 * waves and the passing seconds into changes of it. A blueprint that has to be received goes into
 * Received first, by CatchUp or Receive, and Study then moves points from the purse into Studied.
 * Describe works out the client's flags from that state at the moment of the call, so a change has
 * to come before the message that reports it. Make draws on the same knowledge but changes only
 * belongings, and Forget empties Studied while leaving Received alone.
 */
using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>Lets players learn blueprints for points, make things from them, and take their points back for gold.</summary>
sealed class Blueprints : Feature
{
    const int UsualResetCost = 15;

    /// <summary>The way to a blueprint that the late leave behind when a wave is over.</summary>
    const int AfterWave = 1;

    /// <summary>The way to one that comes to mind when the player holds what it is made of, and his mind's pace in milliseconds.</summary>
    const int ByIdea = 2;
    /// <summary>
    /// Glance is the wait between two looks at the player's materials, Pause the longer one after
    /// an idea has come.
    /// </summary>
    const int Glance = 3 * Second, Pause = 60 * Second;

    /// <summary>
    /// Pairs the two lists by position: ids 5 and 7 with counts 2 and 3 give (5, 2) and (7, 3). An
    /// entry without a partner in the other list is dropped.
    /// </summary>
    public static List<(int Id, int Count)> CostOf(CSVDrawing blueprint) => [.. blueprint.iListStuffIDs.Zip(blueprint.iListStuffCounts)];

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        // Has to come before Describe, so that the snapshot already shows what is received here;
        // CatchUp itself sends nothing.
        CatchUp(player);
        snapshot.drawings.AddRange(Describe(player));
    }

    /// <summary>Ideas come one at a time.</summary>
    protected internal override void OnSecond(Player player)
    {
        var state = player.Get<BlueprintState>();
        if (Server.Clock.Now < state.NextIdea)
            return;

        // Set before the search, so that a look without result also counts and the tables aren't
        // searched again within three seconds.
        state.NextIdea = Server.Clock.Now + Glance;
        var level = player.Get<RoleState>().Level;
        var open = Server.Tables.CSVDrawing.FindAll(row => row.iReceiveWay == ByIdea && row.iStudyRoleLevel <= level && !state.Has(row));
        if (open.Count == 0)
            return;

        var stock = new Materials(Server, player);
        // One piece of each material is enough for the idea; the full counts of CostOf matter only
        // when the thing is made.
        if (open.Find(row => stock.Has(row.iListStuffIDs.Select(static id => (id, 1)))) is not { } idea)
            return;

        state.NextIdea = Server.Clock.Now + Pause;
        Receive(player, idea);
        player.News("txt_server_blueprint_idea", Server.Tables.Item(idea.iItemID)?.sItemName ?? "");
    }

    protected override void Listen()
    {
        OnLogic<ProtoStudyRequest>(Study);
        OnLogic<ProtoMakeItemRequest>(Make);
        OnLogic<ProtoResetPointRequest>((player, _) => Forget(player));
        On<LevelReached>(deed =>
        {
            // A late blueprint that costs no points is known as soon as it is received, so isNew
            // is false for it and only this list gets it into the message.
            var late = CatchUp(deed.Player);
            Tell(deed.Player, drawing => drawing.isNew || late.Contains(drawing.drawingId));
        });
        On<WaveSurvived>(deed => Leave(deed.Player));

        // learn[:ID]; without an id, all
        OnWord("learn", (player, words) =>
        {
            var wanted = words.Count == 0
                ? Server.Tables.CSVDrawing
                : [Find(words.Int(0)) ?? throw new GmException($"there is no blueprint {words[0]}")];
            // TryAdd keeps the points already paid for a blueprint, and the 0 for the others means
            // that Forget gives nothing back for them.
            wanted.ForEach(row => player.Get<BlueprintState>().Studied.TryAdd(row.iDrawingID, 0));
            Tell(player, drawing => drawing.isStudy);
        });
        // Sets the points rather than adding: with 12 in the purse, 20 becomes a change of 8.
        OnWord("points", (player, words) => AddPoints(player, words.Int(0) - player.Get<Purse>().Points));
    }

    /// <summary>
    /// Takes a change, negative for spending, but sends the new total. It checks no lower limit, so
    /// Study compares the price first.
    /// </summary>
    static void AddPoints(Player player, int points) =>
        player.Send(new ProtoUpdatePointInfoResponse { points = player.Get<Purse>().Points += points });

    CSVDrawing? Find(int id) => Server.Tables.CSVDrawing.Find(row => row.iDrawingID == id);

    /// <summary>A blueprint is new on the level that opens it, or from when it has been received until it is learnt.</summary>
    IEnumerable<ProtoDrawingInfo> Describe(Player player) =>
        from row in Server.Tables.CSVDrawing
        let state = player.Get<BlueprintState>()
        let isKnown = state.Knows(row)
        let isNews = row.iReceiveWay > 0 ? state.Received.Contains(row.iDrawingID) : row.iStudyRoleLevel == player.Get<RoleState>().Level
        select new ProtoDrawingInfo
        {
            drawingId = row.iDrawingID,
            isStudy = isKnown,
            isNew = !isKnown && isNews,
        };

    void Tell(Player player, Func<ProtoDrawingInfo, bool> hasChanged)
    {
        var news = new ProtoAddDrawingResponse();
        news.drawings.AddRange(Describe(player).Where(hasChanged));
        player.Send(news);
    }

    /// <summary>The late of a wave that is over leave theirs behind.</summary>
    void Leave(Player player)
    {
        var state = player.Get<BlueprintState>();
        // The loop walks the table and not Received, so Receive may add to that list meanwhile.
        foreach (var row in Server.Tables.CSVDrawing.Where(row => row.iReceiveWay == AfterWave && !state.Has(row)))
        {
            Receive(player, row);
            player.News("txt_server_blueprint_found", Server.Tables.Item(row.iItemID)?.sItemName ?? "");
        }
    }

    /// <summary>
    /// Adds without looking for a duplicate; callers pass only rows for which Has is false.
    /// </summary>
    void Receive(Player player, CSVDrawing row)
    {
        player.Get<BlueprintState>().Received.Add(row.iDrawingID);
        Tell(player, drawing => drawing.drawingId == row.iDrawingID);
    }

    /// <summary>What hasn't come to mind on its own level does so with the next. Answers what that is.</summary>
    List<int> CatchUp(Player player)
    {
        var state = player.Get<BlueprintState>();
        var level = player.Get<RoleState>().Level;
        // Strictly below the level: at level 5, ideas of level 4 are handed over, while those of
        // level 5 still wait for OnSecond. A second call finds nothing more.
        var late = Server.Tables.CSVDrawing.FindAll(row => row.iReceiveWay == ByIdea && row.iStudyRoleLevel < level && !state.Has(row))
            .ConvertAll(static row => row.iDrawingID);
        state.Received.AddRange(late);
        return late;
    }

    void Study(Player player, ProtoStudyRequest request)
    {
        var state = player.Get<BlueprintState>();
        if (Find(request.drawingId) is not { } row || state.Knows(row) || player.Get<RoleState>().Level < row.iStudyRoleLevel
            || !state.Has(row))
        {
            player.Tell("txt_server_cannot_study");
        }
        else if (player.Get<Purse>().Points < row.iStudyNeedPoint)
        {
            player.Tell("txt_point_not_enough");
        }
        else
        {
            // Records the price paid now, which is what Forget later returns.
            state.Studied[row.iDrawingID] = row.iStudyNeedPoint;
            AddPoints(player, -row.iStudyNeedPoint);
            player.Send(new ProtoStudyResponse { drawingId = row.iDrawingID });
            Server.Raise(new Studied(player, row.iDrawingID));
            Server.SaveSoon();
        }
    }

    void Make(Player player, ProtoMakeItemRequest request)
    {
        var stock = new Materials(Server, player);
        var equipment = Server.Feature<Equipment>();
        // The level is asked for again because Knows ignores it: a blueprint without a price or
        // one given by the learn word may be known too early.
        if (Find(request.drawingId) is not { } row || !player.Get<BlueprintState>().Knows(row)
            || player.Get<RoleState>().Level < row.iStudyRoleLevel)
        {
            player.Tell("txt_server_not_studied");
        }
        else if (!stock.Has(CostOf(row)))
        {
            player.Tell("txt_build_levelup_no_material");
        }
        else if (!stock.LeaveRoomFor(row.iItemID, CostOf(row)) && !equipment.HasPlaceFor(player, row.iItemID)
            && !LeavesScraps(player, stock.Bags.Pocket, row))
        {
            player.Tell("txt_server_bags_full");
        }
        else
        {
            // Materials go before the product comes, since the room for it may be the cells they
            // free. The place on the body is therefore looked up again afterwards.
            stock.Take(CostOf(row));
            var goesOn = equipment.HasPlaceFor(player, row.iItemID);
            if (!goesOn)
                stock.Bags.Give(row.iItemID, 1);
            stock.Tell();
            if (goesOn)
                equipment.PutOnNew(player, row.iItemID);
            player.Send(new ProtoMakeItemResponse { productItemId = row.iItemID });
            Server.Raise(new Made(player, row.iItemID, 1));
            Server.SaveSoon();
        }
    }

    /// <summary>
    /// Makes room for a newcomer's tool: of the material of which least would be left only what the tool takes stays in his pockets, and the rest
    /// lies at his feet.
    /// </summary>
    bool LeavesScraps(Player player, Container pocket, CSVDrawing row)
    {
        // Make asks this last, after the materials are known to suffice, because success already
        // changes the pocket and the ground.
        if (!StackRule.LeavesScraps(row) || Server.Tables.Weapon(row.iItemID) is null || player.Get<Belongings>().Worn.ContainsKey(WornAt.ExtraBag))
            return false;

        // Takes the smallest stack of each material and picks the one with least left over. With
        // stacks of 10 and 4 and needs of 3 and 2, the leftovers are 7 and 2, so the second is
        // chosen.
        var (stack, left) = CostOf(row)
            .Select(need => (Stack: pocket.Items.Where(item => item.itemId == need.Id).MinBy(static item => item.itemCount), need.Count))
            .Where(static part => part.Stack is not null)
            .Select(static part => (part.Stack, Left: part.Stack!.itemCount - part.Count))
            .MinBy(static part => part.Left);
        if (stack is null || left > StackRule.Scraps || Field.Of(Server, player) is not { } field)
            return false;

        // In that example the stack shrinks from 4 to 2 and 2 go to the ground; Make then takes
        // the last 2, which frees the cell.
        pocket.Grow(stack, -left);
        var rest = new ProtoBaseItem { itemId = stack.itemId, itemCount = left };
        if (left > 0)
            field.LayDown(rest);
        player.Tell("txt_server_stays_behind", Server.NamesOf([rest]));
        return true;
    }

    void Forget(Player player)
    {
        var studied = player.Get<BlueprintState>().Studied;
        if (studied.Count == 0)
        {
            player.Tell("txt_server_nothing_studied");
        }
        else if (!player.SpendGold(Server.Tables.Global("ResetPointCost", UsualResetCost)))
        {
            player.Tell("txt_server_no_gold");
        }
        else
        {
            // Summed before Clear, which would leave nothing to count. What was received stays so,
            // and can be studied again without being found anew.
            var paid = studied.Values.Sum();
            studied.Clear();
            player.Send(new ProtoResetPointSucResponse());
            AddPoints(player, paid);
            Server.SaveSoon();
        }
    }
}
