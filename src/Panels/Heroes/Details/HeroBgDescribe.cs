using System.Numerics;
using System.Text;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A window with a hero's story, and with what stands in those letters that the player has found.</summary>
public sealed class HeroBgDescribe
{
    /// <summary>So many bring a hero, and each says something else.</summary>
    const int Letters = 10;

    const int OnOnePage = 5;

    /// <summary>The size of an open sheet, the width of a single one, and how much of it lies around what is written there.</summary>
    static readonly Vector2 open = new(1040, 582), single = new(620, 0), margin = new(92, 194);

    /// <summary>The ink of those that the player has read before. It has faded.</summary>
    const string Faded = "[5a4c34]";

    readonly SceneObject root;
    readonly SceneObject sheet;
    readonly Vector2 column;
    readonly float print;
    readonly List<(CSVHeroInfo Row, SceneObject Tab)> writers = [];

    public HeroBgDescribe(SceneObject parent, HeroProperty hero)
    {
        root = UIUtiliy.Make(PathDef.Hero.HeroDescribe, parent);
        sheet = root.Find("Sheet")!;
        column = sheet.Find<Label>("Left").Size;
        print = sheet.Find<Label>("Left").FontSize;
        sheet.Find<Button>("close").Clicked = root.Find<Button>("mask").Clicked = Close;
        if (hero.Data is { } row)
            Show(row);
    }

    /// <summary>All writers' letters, beginning with those of whom something new has come.</summary>
    public HeroBgDescribe(SceneObject parent)
        : this(parent, First)
    {
    }

    HeroBgDescribe(SceneObject parent, CSVHeroInfo first)
        : this(parent, new HeroProperty(first.iID))
    {
        var table = root.Find<Table>("Writers");
        foreach (var writer in NewLetters.Writers)
            AddTab(table.Object, writer);
        table.Object.SetActive(writers.Count > 1);
        table.Reposition();
        ShowTabs(first);
    }

    public bool IsOpen => root.OrNull() is not null;

    static CSVHeroInfo First
    {
        get
        {
            var all = NewLetters.Writers;
            return all.Find(writer => writer.iFragmentItemID == NetData.Instance.NewLetters?.Latest) ?? all[0];
        }
    }

    public void Close() => root.Destroy();

    void AddTab(SceneObject table, CSVHeroInfo writer)
    {
        var tab = UIUtiliy.Make(PathDef.Hero.LetterTab, table);
        tab.Find<Sprite>("Face").Image = writer.sHeadIconPath;
        tab.Find<Label>("Label").Text = writer.sName;
        tab.Get<Button>()!.Clicked = () =>
        {
            Show(writer);
            ShowTabs(writer);
        };
        writers.Add((writer, tab));
    }

    void ShowTabs(CSVHeroInfo chosen)
    {
        foreach (var (writer, tab) in writers)
        {
            tab.Find("SelectBg")!.SetActive(writer == chosen);
            tab.Find<Label>("Label").Color = TabInk.Of(writer == chosen);
            tab.Find("RedSign")!.SetActive(NetData.Instance.NewLetters?.CountOf(writer.iFragmentItemID) > 0);
        }
    }

    void Show(CSVHeroInfo row)
    {
        sheet.Find<Label>("Headline/Title").Text = row.sName;
        sheet.Find<Label>("text").Text = HeroTexts.WithBreaks(row.sDesc)
            + (HeroProperty.IsNamesake(row) ? LocalData.Instance.Format("txt_hero_namesake", NetData.Instance.MainPlayerData?.Name ?? "") : "");

        // They are spent when he joins and gains stars.
        var heroes = NetData.Instance.HeroData;
        var hasJoined = heroes?.GetHeroWithId(row.iID) is not null;
        var found = hasJoined ? Letters : Math.Min(Letters, heroes?.GetHeroChipCount(row.iFragmentItemID) ?? 0);
        var unread = NetData.Instance.NewLetters?.Read(row.iFragmentItemID) ?? 0;
        var old = hasJoined ? Letters : found - unread;
        Write(Page(row.iFragmentItemID, 1, found, old), Page(row.iFragmentItemID, OnOnePage + 1, found, old));
        sheet.Find<Label>("Count").Text = LocalData.Instance.Format(
            hasJoined ? "txt_letters_friend" : found == Letters ? "txt_letters_enough" : "txt_letters_found", found);
    }

    /// <summary>Few letters stand on a sheet that isn't larger than they need. Both pages are printed alike, as small as the fuller one needs it.</summary>
    void Write(string first, string second)
    {
        var isOpen = second.Length > 0;
        var left = sheet.Find<Label>("Left");
        var right = sheet.Find<Label>("Right");
        left.Size = isOpen ? column : column with { X = single.X - margin.X };
        left.FontSize = right.FontSize = print;
        left.Text = first;
        right.Text = second;
        left.FontSize = right.FontSize = Math.Min(left.Arranged.LineHeight, right.Arranged.LineHeight);
        sheet.Find("Fold")!.SetActive(isOpen);
        sheet.Get<Widget>()!.Size = isOpen ? open : single with { Y = left.PrintedSize.Y + margin.Y };
    }

    static string Page(int letter, int first, int found, int old)
    {
        var text = new StringBuilder();
        for (var i = first; i < first + OnOnePage && i <= found; i++)
        {
            var line = LocalData.Instance.GetString($"txt_letter_{letter}_{i}");
            text.Append(i > old || old == found ? line : $"{Faded}{line}[-]").Append("\n\n");
        }

        return text.ToString().TrimEnd();
    }
}
