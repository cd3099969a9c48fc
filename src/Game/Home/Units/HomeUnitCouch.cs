/*
 * Shows who rests on a couch or sleeps in a bed, together with the effect part of the model. Each
 * update first clears everybody and switches the effect off, then seats people from the home's
 * data. OnModelLoaded finds the model's parts before it calls UpdateState, so the effect can be
 * switched from then on.
 */
using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>A couch with those who rest on it, or a bed with its sleeper.</summary>
public sealed class HomeUnitCouch : HomeUnitWithPeople
{
    SceneObject? mProductingEffect;

    /// <summary>Where somebody stands who has got up.</summary>
    public Transform? StandSlot { get; private set; }

    public override void UpdateState()
    {
        ClearRestRoles();
        if (Building is NetHomeBuildCouch couch)
            UpdateRestCharacterCouch(couch);
        else if (Building is NetHomeBuildBed bed)
            UpdateRestCharacterBed(bed);
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        base.PostInitiateModel(model);
        mProductingEffect = model.Children.LastOrDefault(part => NameHas(part, ProductingEffectPrefix));
        StandSlot = model.Children.LastOrDefault(part => NameHas(part, "character_stand"))?.Transform;
    }

    protected override void ClearRestRoles()
    {
        base.ClearRestRoles();
        mProductingEffect?.SetActive(false);
    }

    void UpdateRestCharacterCouch(NetHomeBuildCouch couch)
    {
        foreach (var roleId in couch.RestRoles)
        {
            // A role whose LeftSleepTime is still above zero gets no seat here; the bed makes no
            // such check.
            if (NetData.Instance.MyHomeData?.GetRestRole(roleId) is { LeftSleepTime: <= 0 } role)
                SpawnRestRole(role, PlayerMotionState.Resting);
        }
    }

    void UpdateRestCharacterBed(NetHomeBuildBed bed)
    {
        if (NetData.Instance.MyHomeData?.GetRestRole(bed.SleepingRole) is { } role)
            SpawnRestRole(role, PlayerMotionState.Sleeping);
    }

    void SpawnRestRole(NetHomeRestRole role, int motionState)
    {
        // The effect lights only once somebody is really seated, so an empty couch or bed stays
        // dark after ClearRestRoles.
        if (Seat<AIDriveFriendPlayer>(role.RoleId, new RestRoleDisplayInfo(role, motionState == PlayerMotionState.Sleeping), motionState) is not null)
            mProductingEffect?.SetActive(true);
    }
}
