using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Runs a shader made with "Full.vert" for the whole picture.</summary>
sealed class FullTriangle : IDisposable
{
    readonly uint array = Rlgl.LoadVertexArray();

    public void Draw()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, 3);
    }

    public void Dispose() => Rlgl.UnloadVertexArray(array);
}
