using CSV;
using Engine;

namespace Zell;

/// <summary>The player says a line.</summary>
public sealed class SceneEventTalk(SceneObject uiroot, Camera? cam, CSVSceneEvent evt) : SceneEvent(evt, evt.sprotagonistHeadText)
{
    NUISceneEvt? mTalk;

    public override void EventPlay()
    {
        base.EventPlay();
        mTalk = new NUISceneEvt(uiroot, cam, str);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        mTalk?.OnUpdate();
    }

    public override void DestroySelf()
    {
        mTalk?.DestroySelf();
        mTalk = null;
        base.DestroySelf();
    }
}
