using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One of the player's needs: a ring that empties, blinks when there is nothing left, and shows what was gained.</summary>
sealed class NeedBar(SceneObject root, string name, string fill, Func<MainPlayerInfo, int> value, Func<MainPlayerInfo, int> most)
{
    /// <summary>A need that is met better than this isn't worth a look.</summary>
    const float WorthALook = 0.6f;

    const string Gain = "[46c840]+{0}[-]";

    static readonly System.Numerics.Vector3 tipWay = new(0, 30, 0);

    static readonly Color alarm = new(0.88f, 0.29f, 0.17f);
    static readonly Color calm = new(0.85f, 0.81f, 0.73f);

    readonly SceneObject dial = root.Find(name)!;
    readonly Sprite sign = root.Find<Sprite>($"{name}/Sign");
    readonly Sprite icon = root.Find<Sprite>($"{name}/{fill}");
    readonly SceneObject front = root.Find<Sprite>($"{name}/{fill}Front").Object;

    public float Percent(MainPlayerInfo player) => most(player) > 0 ? (float)value(player) / most(player) : 0;

    public void Show(MainPlayerInfo player)
    {
        var percent = Percent(player);
        icon.Color = UIColor.Of(percent);
        icon.Fill = percent;
        sign.Color = icon.Color == UIColor.RedColor ? alarm : calm;
        dial.SetActive(percent < WorthALook);
    }

    /// <summary>An empty ring blinks, or stops blinking, with each piece of news about any need.</summary>
    public void RefreshTwAlphaState(MainPlayerInfo player) => front.SetActive(value(player) <= 0 && !front.ActiveSelf);

    public void ShowGain(int amount, SceneObject uiRoot)
    {
        if (amount > 0 && dial.ActiveSelf)
            UIPopUpMessage.ShowGainTip(uiRoot, uiRoot.Transform.ToLocal(icon.Transform.Position), TextFormat.Fill(Gain, amount), tipWay);
    }
}
