using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws the widgets of all panels over the window's picture.</summary>
public sealed class InterfacePass(TextureStore textures) : IDrawPass, IDisposable
{
    const int LetterSlot = 1;

    readonly PanelList panels = World.Current.Get<PanelList>();
    readonly WidgetMesh mesh = new();
    readonly LetterTexture letters = new();
    readonly ShaderProgram plain = new("widgets");
    readonly ShaderProgram hole = new("widgets.vert", "widgets.frag", "HOLE");
    int drawnVersion = -1;

    /// <summary>How often the drawing device was called for the last picture.</summary>
    public int DrawCalls { get; private set; }

    public void Draw()
    {
        panels.Refresh();
        if (drawnVersion != panels.Version)
        {
            mesh.Fill(panels.Corners);
            drawnVersion = panels.Version;
        }

        letters.Use(panels.Letters, LetterSlot);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        DrawCalls = 0;
        for (var i = 0; i < panels.Runs.Count; i++)
        {
            var run = panels.Runs[i];
            Prepare(run);
            DrawCalls += mesh.Draw(run.Start, run.Count);
        }
    }

    public void Dispose()
    {
        mesh.Dispose();
        letters.Dispose();
        plain.Dispose();
        hole.Dispose();
    }

    void Prepare(DrawRun run)
    {
        var program = run.Material is null ? plain : hole;
        program.Use();
        program.Set("screen", new Vector2(Screen.Current.Width, Screen.Current.Height));
        if (run.Material is { } material)
        {
            var left = material.GetFloat("_Hole_left");
            var right = material.GetFloat("_Hole_right");
            program.Set("hole", new Vector4(left, right, material.GetFloat("_Hole_up"), material.GetFloat("_Hole_down")));
            return;
        }

        program.Set("letters", LetterSlot);
        program.Set("picture", 0);
        textures.Use(run.Texture);
    }
}
