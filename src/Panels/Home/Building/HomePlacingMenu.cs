using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>
/// The menu of a building that is being put somewhere. Its button is grey while material lacks, and where it doesn't fit, which it explains.
/// </summary>
public abstract class HomePlacingMenu : HomeBuildMenu
{
    const float NoteHeight = 110;

    static readonly string[] MisfitTexts =
        ["", "txt_home_misfit_doorway", "txt_home_misfit_taken", "txt_home_misfit_floor", "txt_home_util_need_ground",
            "txt_home_misfit_wall", "txt_home_misfit_edge"];

    readonly int showingId;
    readonly Label reason;
    readonly Widget build;
    (Misfit, int)? shown;

    /// <param name="template">The path of its template.</param>
    /// <param name="parent">The panel.</param>
    /// <param name="showingId">By which the guide knows that it is open.</param>
    protected HomePlacingMenu(string template, SceneObject parent, int showingId) : base(template, parent)
    {
        this.showingId = showingId;
        reason = myRoot.Find<Label>("Reason/Label");
        build = myRoot.Find<Widget>("build");
        Bind("build", OnBuildClicked);
        Bind("cancel", OnCanelClicked);
        FieldUIController.ShowingPanels.Add(showingId);
    }

    /// <summary>Where it is said that the building stands.</summary>
    protected Vector3 NotePlace => myRoot.Transform.ToWorld(new Vector3(0, NoteHeight, 0));

    /// <summary>Whether the player has what this takes.</summary>
    protected virtual bool IsAffordable => Edit?.CanBuild() == true;

    public override void OnUpdate()
    {
        base.OnUpdate();
        var misfit = Edit?.CurFocus?.Misfit ?? Misfit.None;
        var cell = Edit?.CurFocus?.CurCellId ?? 0;
        if (shown == (misfit, cell))
            return;

        shown = (misfit, cell);
        reason.Text = Edit?.CurFocus?.ModelData is { } model ? Explain(misfit, model) : "";
        reason.Object.Parent!.SetActive(misfit != Misfit.None);
        FitPlate(reason);
        build.SetGrey(misfit != Misfit.None || !IsAffordable);
    }

    /// <summary>As if the player had pressed the button.</summary>
    public void Build() => OnBuildClicked();

    public override void DestroySelf()
    {
        FieldUIController.ShowingPanels.Remove(showingId);
        base.DestroySelf();
    }

    /// <summary>The menu stays until the server has answered, so that a refused building can be put elsewhere.</summary>
    protected virtual void OnBuildClicked()
    {
        if (Edit is not { CurFocus: { } focus } edit)
            Close();
        else if (focus.EditUnitMode == HomeUnit.InvalidHot || !edit.CanBuild())
            Refuse();
        else
            edit.ConfirmFocusPos(NotePlace);
    }

    protected virtual void OnCanelClicked()
    {
        Close();
        Post(UIMsg.MsgCode.ClearSelHomeBuildItem);
        Edit?.QuitCreateMode();
    }

    /// <summary>Tells all that keeps the player from building: why what is in hand can't stay where it is, and what he lacks for it.</summary>
    internal static void Refuse()
    {
        var texts = LocalData.Instance;
        var why = Edit?.CurFocus is { ModelData: { } model, Misfit: var misfit } ? Explain(misfit, model) : "";
        var lacks = Edit?.FindLacking() is { Count: > 0 } lacking ? texts.Format("制作所需材料不足", texts.ListItems(lacking)) : "";
        var place = why != "" ? texts.Format("txt_home_not_build_why", why) : lacks == "" ? texts.GetString("txt_home_not_build") : "";
        Post(UIMsg.MsgCode.ShowTipMsg, $"{place} {lacks}".Trim());
    }

    /// <summary>A large building tells how many squares it needs, and one in the open how much floor.</summary>
    static string Explain(Misfit misfit, CSVHomeBuildModel model)
    {
        var texts = LocalData.Instance;
        var cell = Edit?.CurFocus?.CurCellId ?? 0;
        var ground = HomeSceneContainer.Ground;
        var obstacle = Edit?.Obstacle is { BuildingProp.BuildID: var id } ? texts.ItemName(id) : "";
        var key = misfit switch
        {
            Misfit.Taken when NetHomeBuild.IsFloor(model) && ground?.GetCell(cell) is { FloorSrl: >= 1 } => "txt_home_misfit_floored",
            Misfit.Taken when obstacle == "" => NetHomeBuild.IsWall(model) ? "txt_home_misfit_walled" : "txt_home_misfit_wild",
            Misfit.Taken when model.iSize > 1 => "txt_home_misfit_taken_large",
            Misfit.Doorway when NetHomeBuild.IsDoor(model) => "txt_home_misfit_before_door",
            Misfit.NeedsFloor when NetHomeBuild.IsWall(model) => "txt_home_wall_need_floor",
            _ => MisfitTexts[(int)misfit],
        };
        return key switch
        {
            "" => "",
            "txt_home_misfit_floor" => texts.Format(key, texts.ListItems([(model.iListCondition[0], ground?.CountLackingFloors(model, cell) ?? 0)])),
            _ => texts.Format(key, model.iSize, obstacle),
        };
    }
}
