namespace Engine.Desktop;

/// <summary>Where the shaders of surfaces find their textures.</summary>
static class TextureSlots
{
    public const int Surface = 0;
    public const int Shadow = 1;
    public const int Poses = 2;
    public const int Walls = 3;
}
