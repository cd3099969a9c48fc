using Engine;
using Zell.GameData;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>What all views of the clan panel need.</summary>
static class ClanParts
{
    public static NetClan? MyClan => NetData.Instance.MyClan;

    public static LocalData Tables => LocalData.Instance;

    public static LobbySender? Lobby => NetworkManager.Instance.LoginProxy;

    public static int GetItemNumInInventory(int itemId) => NetData.Instance.MainPlayerData?.CountAtHand(itemId) ?? 0;

    public static string Number(long value) => value.ToString(System.Globalization.CultureInfo.InvariantCulture);

    public static string Share(long part, long whole) => $"{Number(part)}/{Number(whole)}";

    /// <summary>Of a clan or a player, no longer than its place allows.</summary>
    public static string CutName(string? typed) => TextFormat.CutName(typed ?? "");

    public static string CutNotice(string? typed) => TextFormat.Cut(typed ?? "", LocalData.ClanNoticeMax / sizeof(char));

    /// <summary>Fills the portraits, the name and the level of a row about somebody.</summary>
    /// <param name="row">What holds them.</param>
    /// <param name="who">How their names begin: "Member" or "Player".</param>
    /// <param name="levelPath">The label of the level.</param>
    /// <param name="person">A role that is unknown gets the second portrait.</param>
    public static void ShowPerson(SceneObject row, string who, string levelPath, (long Id, int Role, string Name, int Level) person)
    {
        new RolePortraits(row, $"{who}Logo").Show(person.Role is 1 or 3 ? person.Role : 2, person.Id);
        row.Find<Label>($"{who}Name").Plain = CutName(person.Name);
        row.Find<Label>(levelPath).Text = Tables.Format("txt_player_level", person.Level);
    }

    /// <summary>Fills the sprite "icon" and two labels with an item's picture, name and description.</summary>
    public static void ShowItem(SceneObject cell, int itemId, string namePath, string descriptionPath)
    {
        var item = Tables.ItemAll.GetValueOrDefault(itemId);
        cell.Find<Sprite>("icon").Image = item?.sIconPath ?? "";
        cell.Find<Label>(namePath).Text = item?.sItemName ?? "";
        cell.Find<Label>(descriptionPath).Text = item?.sDesc ?? "";
    }

    /// <summary>What was typed, without blanks at its ends; null, with a tip, when that is nothing or too much.</summary>
    /// <param name="field">Keeps its text.</param>
    /// <param name="maxBytes">Two for each letter.</param>
    /// <param name="tooLong">The key of the tip.</param>
    public static string? CheckInput(InputField field, int maxBytes, string tooLong) => field.Checked(maxBytes / sizeof(char), tooLong);
}

/// <summary>Shows the player's contribution beside his gold, while a view deals in it.</summary>
public sealed class ContributionDisplay(SceneObject root)
{
    readonly Label _Contribute = root.Find<Label>("DonationValue");

    public void Show()
    {
        root.SetActive(true);
        _Contribute.Text = ClanParts.Number(ClanParts.MyClan?.MyContribution ?? 0);
    }

    public void Hide() => root.SetActive(false);
}
