using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Somebody on the map whom the late beset is heard from afar, and a sign at the player's feet points to him and names him.</summary>
public sealed class CallForHelp(SceneObject uiRoot, Camera? uiCamera) : INUICtrl
{
    const string Template = "UI/MainCity/HelpSign", WordsTemplate = "UI/MainCity/HelpWords";

    /// <summary>Metres from which he is heard.</summary>
    const float Reach = 70;

    /// <summary>Metres over his feet.</summary>
    const float Chest = 1.2f;

    /// <summary>Metres before the player's feet: beyond the tip of the sign.</summary>
    const float WordsAhead = 4.1f;

    /// <summary>The part of the picture, on each side, where the display may cover somebody.</summary>
    const float Covered = 0.18f;

    GroundPointer? sign;
    SceneObject? words;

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
        Name(isWanted ? Caller : null, player.Position);
    }

    /// <summary>Without a name beside its tip the sign could lead to anything, long after the call was heard.</summary>
    void Name(ICharacterUnit? caller, Vector3 feet)
    {
        if (caller is not null && words is null)
        {
            words = UIUtiliy.Make(WordsTemplate, uiRoot);
            words.Find<Label>("Words").Text =
                LocalData.Instance.Format("txt_calls_for_help", NetData.Instance.FarmMapResource!.NpcEvent!.NpcProperty!.Name);
        }

        if (caller is null || Camera.Main is not { } main)
        {
            words?.SetActive(false);
            return;
        }

        var ahead = WordsAhead * GroundPointer.Stretch + GroundPointer.Lead;
        var tip = feet + (caller.Position - feet).HorizonDirection().Normalized() * ahead;
        var way = main.ToScreen(tip) - main.ToScreen(feet);
        var label = words!.Find<Label>("Words");
        label.Transform.LocalPosition = Vector3.UnitX * (label.PrintedSize.X / 2 * way.X / way.AsVector2().Length());
        words.SetActive(WorldAnchor.PlacePastPlate(words, tip, uiCamera));
    }

    /// <summary>Nobody is seen behind a house, or behind the display. The look ends before him, since he would stop it himself.</summary>
    static bool IsSeen(Vector3 place)
    {
        if (Camera.Main is not { } camera
            || camera.ToViewport(place) is not { X: > Covered and < 1 - Covered, Y: > Covered and < 1 - Covered, Z: > 0 })
            return false;

        var eye = camera.Transform.Position;
        var way = place + Vector3.UnitY * Chest - eye;
        return !Physics.Current.Cast(new Ray(eye, way.Normalized()), out _, way.Length() - 1, 1 << Layers.Default);
    }
}
