namespace Engine.Desktop;

/// <summary>The sheet over the widgets: particles and small models that belong to the interface.</summary>
public sealed class InterfaceEffects(SceneRenderer scenes) : IDrawPass
{
    public void Draw() => scenes.DrawOverInterface();
}
