using System.Numerics;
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

    /// <summary>Metres over his feet.</summary>
    const float Chest = 1.2f;

    GroundPointer? sign;

    static ICharacterUnit? Caller =>
        NetData.Instance.FarmMapResource?.NpcEvent is { IsCompleted: false, NpcProperty: { IsDone: false, CurHP: > 0 } npc }
        ? SceneUnitContainer.GetUnit<ICharacterUnit>(npc.UnitSrl)
        : null;

    public void OnUpdate()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        var place = Caller?.Position;
        var isWanted = place is { } there && there.HorizonDistance(player.Position) < Reach && !IsSeen(there);
        if (isWanted)
            sign ??= new GroundPointer(Caller!.Srl, Template, player);
        if (sign?.Update(place, isWanted, float.PositiveInfinity) == false)
            sign = null;
    }

    /// <summary>Nobody is seen behind a house. The look ends before him, since he would stop it himself.</summary>
    static bool IsSeen(Vector3 place)
    {
        if (!Tools.IsInViewport(place) || Camera.Main is not { } camera)
            return false;

        var eye = camera.Transform.Position;
        var way = place + Vector3.UnitY * Chest - eye;
        return !Physics.Current.Cast(new Ray(eye, way.Normalized()), out _, way.Length() - 1, 1 << Layers.Default);
    }
}
