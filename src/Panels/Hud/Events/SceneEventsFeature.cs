namespace Zell.UI;

/// <summary>Adds what is said and heard at the places of a map to the field's interface.</summary>
public sealed class SceneEventsFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels) => OrderedParts<FieldUIController>.Current.Add(FieldPlace.TriggerEvents, root =>
        new SceneTriggerEventMgr(root.UITransform, root.mUICam));
}
