using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Somebody on the map whom the late beset is heard from afar, and a sign at the player's feet points to him.</summary>
public sealed class CallForHelp : INUICtrl
{
    const string Template = "UI/MainCity/HelpSign";

    /// <summary>Metres from which he is heard.</summary>
    const float Reach = 70;

    GroundPointer? sign;

    static ICharacterUnit? Caller => NetData.Instance.FarmMapResource?.NpcEvent is { IsCompleted: false, NpcProperty: { IsDone: false, CurHP: > 0 } npc }
        ? SceneUnitContainer.GetUnit<ICharacterUnit>(npc.UnitSrl)
        : null;

    public void OnUpdate()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        var place = Caller?.Position;
        var isWanted = place is { } there && there.HorizonDistance(player.Position) < Reach && !Tools.IsInViewport(there);
        if (isWanted)
            sign ??= new GroundPointer(Caller!.Srl, Template, player);
        if (sign?.Update(place, isWanted, float.PositiveInfinity) == false)
            sign = null;
    }
}
