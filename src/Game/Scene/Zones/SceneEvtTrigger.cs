using Engine;
using Zell.Messages;

namespace Zell;

/// <summary>A place at which something is said or heard when the player first comes there.</summary>
[Element("SceneEvtTrigger")]
public sealed class SceneEvtTrigger : Component, ITriggerListener
{
    /// <summary>The number by which the server remembers that the player has been here.</summary>
    public int TriggerID { get; set; }

    public int EventID { get; set; }

    public void OnEntered(Collider other)
    {
        if (other.Object.Tag != "Player")
            return;

        Object.SetActive(false);
        Post(UIMsg.MsgCode.OnSceneTriggerEvent, EventID, TriggerID);
    }

    public void OnLeft(Collider other)
    {
    }
}
