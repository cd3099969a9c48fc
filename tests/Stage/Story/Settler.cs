using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.Scene;
using Zell.UI;

namespace Stage.Story;

/// <summary>Somebody who knows the game and plays it for hours, with mouse and keys. Only the clock leaps while he would wait.</summary>
sealed partial class Settler(Play play)
{
    const int Home = 90;
    const int MostTries = 60;

    static Vector3 Here => SceneUnitContainer.MainPlayer?.Position ?? default;

    /// <summary>Such as the record of a wave.</summary>
    static bool IsNoticeOpen => SceneUnitContainer.MainPlayer is not null && Voices.Current.IsHeard(Voice.Panel);

    GameDriver Game => play.Game;

    Bags Bags => new(Game.Server, Game.Player);

    IEnumerable<int> Carried => Bags.Pocket.Items.Concat(Bags.ExtraBag.Items).Select(item => item.itemId);

    bool SeesNotice => Sees("MaoInfo_FieldRecord") || Sees("MaoInfo_FieldRecordHomeZombie") || Sees("LimitMapShow");

    bool IsHeldUp => SeesNotice || Sees("GuideDesc") || Sees("GuideLockClickPanel") || Sees("ZombieNotice");

    int Map => Saved<LocationState>() is var place && place.Shared != 0 ? place.Shared : place.Entered;

    /// <summary>
    /// A settler who dies meanwhile wakes at home and does it again, as does one whom the guide or a notice has held up, whom
    /// somebody has come upon by night, or who has strayed off the map.
    /// </summary>
    public void Persist(Action<Settler> deed) => Repeat("He keeps dying, or being held up", () =>
    {
        try
        {
            reserved.Clear();
            Heed();
            Recuperate();
            Reclaim();
            deed(this);
            return true;
        }
        catch (StageException) when (Saved<VitalState>().Health == 0)
        {
            WakeUp();
            return false;
        }
        catch (StageException error) when (IsHeldUp || Map == 0 || (Map == Home && Danger.IsHunted()))
        {
            Say($"begins again: {error.Message}");
            return false;
        }
    });

    static void Repeat(string complaint, Func<bool> isDone)
    {
        for (var tries = 0; !isDone(); tries++)
        {
            if (tries > MostTries)
                throw new StageException(complaint);
        }
    }

    /// <summary>Deals with whatever has come up: what the guide says, who attacks, a wave and its record.</summary>
    void Heed()
    {
        Log();
        Repeat("Something keeps coming up", () =>
        {
            if (Sees("GuideDesc"))
                Do("read");
            else if (Sees("MapBoxWidget"))
                TakeAll();
            else if (Sees("BagPanel"))
                Close();
            else if (SeesNotice)
                Do("key Escape", "wait 0.5");
            else if (Sees("ZombieNotice"))
                Do("click ZombieNotice/\"I'll be ready\"");
            else if (Sees("GuideLockClickPanel/MainMenuHero"))
                Do("click GuideLockClickPanel/MainMenuHero", "until HeroPanel", "wait 1", "key Escape", "wait 0.5");
            else if (Map == Home && !isPreparing && Saved<WaveState>().Wave is { } wave)
                MeetWave(wave.startTime);
            else if (IsWaylaid)
                Do("defend");
            else if (!IsInterrupted && Attacker() is { } monster)
                Fight(monster);
            else
                return true;
            return false;
        });
    }

    T Saved<T>() where T : class, new() => Game.Player.Get<T>();

    bool Sees(string path) => Game.Seen(path) is not null;

    void Do(params string[] steps)
    {
        foreach (var step in steps)
        {
            try
            {
                play.Run(step);
            }
            catch (StageException error)
            {
                throw new StageException($"{step}\n{error.Message}");
            }
        }
    }

    /// <summary>Closes a panel. When a blow has done so long before, the key opens the settings, and closes them again.</summary>
    void Close()
    {
        Do("key Escape", "wait 0.3");
        if (Sees("GameSetting"))
            Do("key Escape", "wait 0.3");
    }

    /// <summary>Turns the wheel until an entry of a list is well inside it, and clicks.</summary>
    void Pick(string path)
    {
        Do($"until {path}");
        Repeat($"{path} doesn't come into sight", () =>
        {
            var entry = Game.Seen(path) ?? throw new StageException($"{path} has gone");
            if (Hands.CanTouch(entry) || entry.GetAbove<ScrollView>() is not { } list)
                return true;

            var middle = new Vector3((list.Panel.Low + list.Panel.High) / 2, 0);
            var way = list.Transform.ToLocal(entry.Transform.Position) - middle;
            var pixel = PixelView.Current.ToPixels(list.Transform.ToWorld(middle));
            Do($"wheel px:{pixel.X:0},{pixel.Y:0} {(list.Direction == ScrollDirection.Horizontal ? -way.X : way.Y) / 60:0}", "wait 0.3");
            return false;
        });
        Do($"click {path}");
    }

    /// <summary>Moves the view until a place of the ground is near the middle of the screen, or the view goes no further.</summary>
    Vector2 Look(Vector3 place, Action<Vector2> pan)
    {
        var middle = new Vector2(Screen.Current.Width, Screen.Current.Height) / 2;
        var before = new Vector2(float.MaxValue);
        var pixel = PixelOf(place);
        while (Vector2.Distance(pixel, middle) > middle.Y / 2 && Vector2.Distance(pixel, before) > 5)
        {
            pan(Vector2.Clamp(pixel - middle, -middle / 2, middle / 2));
            Game.Run(0.3);
            before = pixel;
            pixel = PixelOf(place);
        }

        return pixel;

        // What is behind the camera appears on the wrong side.
        Vector2 PixelOf(Vector3 place) => Camera.Main is { Transform: var eye } && Vector3.Dot(place - eye.Position, eye.Forward) < 0
            ? 2 * middle - Hands.PixelOf(place)
            : Hands.PixelOf(place);
    }
}
