using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Stands below the clock from the moment in which letters are found until the player has read them, but for fights.</summary>
public sealed class LetterSign : INUICtrl
{
    /// <summary>From the corner of the screen to the middle of the sign. The button that calls the late has room above it.</summary>
    static readonly Vector3 place = new(-110, -383, 0);

    /// <summary>Seconds from one click to the next of somebody who walks by them.</summary>
    const double Stride = 3;

    readonly SceneObject uiRoot;
    readonly SceneObject self;
    readonly BoxCollider touch;
    readonly Label what;
    HeroBgDescribe? letters;

    /// <summary>When the player began to read them.</summary>
    double readSince;
    int shown;

    /// <param name="corner">The upper right one of the display.</param>
    /// <param name="uiRoot">Where the letters are shown.</param>
    public LetterSign(SceneObject corner, SceneObject uiRoot)
    {
        this.uiRoot = uiRoot;
        self = UIUtiliy.Make(PathDef.Hero.LetterSign, corner);
        touch = self.Get<BoxCollider>()!;
        what = self.Find<Label>("What");
        self.Transform.LocalPosition = place;
        self.Get<Button>()!.Clicked = Read;
        self.SetActive(false);
    }

    /// <summary>Whoever follows his clicks means the ground behind the sign, where none was a moment ago.</summary>
    static bool IsOnHisWay => SceneUnitContainer.MainPlayer is MainPlayerComponent player
        && (player.IsLed || (player is { PathFinding: true, IsCollecting: false } && Time.Now - player.LastPointed < Stride));

    public void OnUpdate()
    {
        touch.Enabled = !IsOnHisWay;
        if (letters is { IsOpen: true })
        {
            Respite.Current.OnReading();

            // Where others play too nobody waits, and whoever is struck sees by whom.
            if (Danger.Current.LastBlow > readSince)
                letters.Close();
        }

        var count = Danger.Current.IsOver ? NetData.Instance.NewLetters?.Total ?? 0 : 0;
        self.SetActive(count > 0);
        if (count == shown)
            return;

        shown = count;
        what.Text = LocalData.Instance.Format(count == 1 ? "txt_letter_new" : "txt_letters_new", count);
    }

    void Read()
    {
        if (NewLetters.Writers.Count == 0)
            return;

        letters = new HeroBgDescribe(uiRoot);
        readSince = Time.Now;
    }
}
