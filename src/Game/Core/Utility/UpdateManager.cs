using Engine;

namespace Zell.Character;

/// <summary>Calls objects that are no components once a frame.</summary>
public sealed class UpdateManager : ComponentSingleton<UpdateManager>
{
    public event Action? UpdateEvt;

    public override void Init() => Object.KeepAcrossScenes();

    protected override void OnFrame() => UpdateEvt?.Invoke();

    protected override void OnDestroyed() => UpdateEvt = null;
}
