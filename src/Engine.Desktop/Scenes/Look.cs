namespace Engine.Desktop;

/// <summary>
/// What all instances of a draw call share beside the mesh. Equal looks are drawn together, whatever material they come from.
/// </summary>
/// <param name="Kind">The shader and how it draws.</param>
/// <param name="Queue">Lower numbers are drawn first.</param>
/// <param name="Traits">What the shader has to do beside the usual.</param>
/// <param name="Texture">The material's main texture.</param>
readonly record struct Look(SurfaceKind Kind, int Queue, SurfaceTraits Traits, Texture? Texture = null)
{
    public const int Solid = 2000;
    public const int Hidden = 2001;
    public const int Body = 2002;
    public const int FirstClear = 2500;
    public const int Clear = 3000;

    public bool IsClear => Queue >= FirstClear;
}
