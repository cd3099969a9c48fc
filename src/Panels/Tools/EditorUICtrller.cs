/*
 * Builds the editor panel around the main component of a scene, which EditorScenes hands to Show.
 * The sheet buttons choose an object, ShowFields lists its values through EditedField, and each
 * keystroke that parses is written straight into that object. Submitting a field makes the
 * component take up the changes. OnUpdate watches for a new set of rows and redraws the box of the
 * attacker.
 */
using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>
/// The plain panel of the editors: the scene's fields, the rows of the skill under test, and buttons for what the scene can do.
/// </summary>
[Element("EditorUI")]
public sealed class EditorUICtrller : CharacterUICtrller
{
    static readonly Color Refused = new(0.85f, 0.38f, 0.29f, 1);

    Component? main;
    [NotCopied] SkillRows? shownRows;

    SceneObject Panel => Object.Find("Editor")!;

    /// <summary>
    /// Null when the scene is neither of the two skill editors, as with the monster scene; then
    /// only the scene's own button is listed.
    /// </summary>
    SkillRows? Rows => (main as SkillEditorManager)?.Rows ?? (main as SkillEditorComponent)?.Rows;

    /// <summary>
    /// Adds its buttons without emptying the grid first, so it is meant to be called once for a
    /// panel.
    /// </summary>
    internal void Show(Component scene)
    {
        main = scene;
        Panel.Find<Label>("Keys").Text = scene switch
        {
            SkillEditorManager => "txt_editor_keys_skills",
            SkillEditorComponent => "txt_editor_keys_test",
            _ => "txt_editor_keys_ai",
        };
        var deeds = Panel.Find<Grid>("Deeds");
        AddButton(deeds, "txt_editor_restart", () => EditorScenes.Current.Restart(scene));
        if (scene is SkillEditorManager skills)
        {
            AddButton(deeds, "txt_editor_weapon", () => skills.ChangeWeapon());
            AddButton(deeds, "txt_editor_monster", skills.SpawnMonster);
            AddButton(deeds, "txt_editor_hero", skills.SpawnHero);
        }

        ShowSheets();
        ShowFields(scene);
    }

    protected override void OnUpdate()
    {
        // Nothing is loaded beforehand here, so the attacker is hidden while his clothes are on their way.
        if (SceneUnitContainer.MainPlayer is not Component { Object.ActiveInHierarchy: false })
            base.OnUpdate();
        // The component can replace its rows at any time, for example after TakeChanges, so the
        // set is compared in each frame and the buttons are rebuilt only when it differs from the
        // one listed.
        if (Rows != shownRows)
            ShowSheets();
        ShowBounds();
    }

    /// <summary>
    /// Relies on DestroyNow taking the child out at once; with a delayed removal the count would
    /// not fall and the loop would not end.
    /// </summary>
    static void Empty(SceneObject list)
    {
        while (list.ChildCount > 0)
            list[0].DestroyNow();
    }

    static void AddButton(Grid list, string text, Action clicked)
    {
        var button = UIUtiliy.Make("UI/Tools/EditorButton", list.Object);
        button.Find<Label>("Label").Text = text;
        button.Find<Button>("").Clicked = clicked;
        list.Reposition();
    }

    /// <summary>A button for the scene, and one for each row, named by its table and its first value.</summary>
    void ShowSheets()
    {
        // Remembered before the buttons are made, so that OnUpdate does not list the same rows
        // again in the next frame.
        shownRows = Rows;
        var sheets = Panel.Find<Grid>("Sheets/List");
        Empty(sheets.Object);
        AddButton(sheets, "txt_editor_scene", () => ShowFields(main!));
        foreach (var row in shownRows?.All ?? [])
            AddButton(sheets, $"{row.GetType().Name.Replace("CSVEvt", "").Replace("CSV", "")} {EditedField.Of(row)[0].Text}",
                () => ShowFields(row));
        Panel.Find<Label>("Skills").Plain = main is SkillEditorManager skills ? Describe(skills) : "";
    }

    /// <summary>The kind of fighter, his skills with a mark at the chosen one, and its times.</summary>
    static string Describe(SkillEditorManager skills)
    {
        List<string> lines = [];
        // An index outside the list gives null, and the first line stays empty.
        var kind = SkillEditorManager.CharacterTypeList.ElementAtOrDefault(skills.CharacterIndex);
        lines.Add(kind is null ? "" : LocalData.Instance.GetString(kind));
        foreach (var (index, name) in skills.mSkillNameList.Index())
            lines.Add($"{(index == skills.Index ? "»" : "  ")} {index}: {name}");
        foreach (var (name, seconds) in skills.Variables)
            lines.Add($"{name} {seconds}");
        return string.Join('\n', lines);
    }

    void ShowFields(object owner)
    {
        var list = Panel.Find<Grid>("Fields/List");
        Empty(list.Object);
        foreach (var field in EditedField.Of(owner))
        {
            var row = UIUtiliy.Make("UI/Tools/EditorField", list.Object);
            row.Name = field.Name;
            var name = row.Find<Label>("Name");
            var input = row.Find<InputField>("Value");
            name.Plain = field.Name;
            input.Text = field.Text;
            var usual = name.Color;
            // A text that does not parse colours the name and leaves the value alone. Typing "-5"
            // for an int is refused at "-" and accepted at "5", which brings back the colour read
            // before the first change.
            input.Changed = () => name.Color = field.TrySet(input.Text) ? usual : Refused;
            input.Submitted = TakeChanges;
        }

        list.Reposition();
        Panel.Find<ScrollView>("Fields").ResetPosition();
    }

    /// <summary>Gives the keys back to the scene, and shows the rows of the skill that the fields name now.</summary>
    void TakeChanges()
    {
        // Without a selected field the keyboard no longer types into the form. Of the two casts
        // below, one that does not fit gives null and does nothing.
        Pointer.Current.Select(null);
        (main as SkillEditorManager)?.TakeSkill();
        (main as SkillEditorComponent)?.RefreshEditFields();
    }

    /// <summary>Draws the twelve edges of the attacker's box over the picture.</summary>
    void ShowBounds()
    {
        var frame = Panel.Find("Bounds")!;
        frame.SetActive(main is SkillEditorManager { IsCanBound: true, _worldBoundsList.Count: > 0 });
        if (!frame.ActiveSelf || Camera.Main is not { } camera)
            return;

        // The frame is active only if the pattern above matched, so the cast holds and there is a
        // first box.
        var box = ((SkillEditorManager)main!)._worldBoundsList[0];
        // A corner is a number from 0 to 7 whose bits 1, 2 and 4 choose the far side in X, Y and
        // Z. An edge joins a corner that lacks a bit to the one that has it, so each is found
        // once: 8 × 3 / 2 = 12. Corner 5 lacks only 2 and gives the edge 5–7.
        var edges = from corner in Enumerable.Range(0, 8)
                    from axis in (int[])[1, 2, 4]
                    where (corner & axis) == 0
                    select (corner, corner | axis);
        foreach (var (index, (first, second)) in edges.Index())
        {
            // Lines from earlier frames are used again; new ones are made only while there are too
            // few.
            var line = (index < frame.ChildCount ? frame[index] : UIUtiliy.Make("UI/Tools/EditorLine", frame)).Find<Sprite>("");
            var from = Corner(first);
            var to = Corner(second);
            // A line is a sprite as wide as the edge is long, set at its middle and turned to its
            // slope.
            line.Width = Vector3.Distance(from, to);
            line.Transform.LocalPosition = (from + to) / 2;
            line.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(to.Y - from.Y, to.X - from.X));
        }

        Vector3 Corner(int bits)
        {
            // Corner 6 gives (0, 1, 1): near in X, far in Y and Z. The top bit needs no mask,
            // since the number never exceeds 7.
            var pixel = camera.ToScreen(box.Min + box.Size * new Vector3(bits & 1, bits >> 1 & 1, bits >> 2));
            // Moves the origin from the screen's corner to its middle and turns pixels into panel
            // units: on a screen 1920 wide, pixel 960 becomes 0.
            return new Vector3(pixel.X - Screen.Current.Width / 2f, pixel.Y - Screen.Current.Height / 2f, 0) / PixelView.Current.Scale;
        }
    }
}
