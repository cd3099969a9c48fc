using Engine;

namespace Stage.Scenes;

/// <summary>The camp with a hundred dressed figures in motion and six hundred trees and rocks, to measure the renderer.</summary>
static class CrowdScene
{
    const int Figures = 100;
    const int Trees = 600;

    static readonly string[] Late = ["angler", "butcher", "constable", "jogger", "neighbour", "orderly"];
    static readonly string[] LateClips = ["move", "skill_grab", "skill_scratch", "stand"];
    static readonly string[] Clips = ["move", "movecombat", "skill_swing", "skill_chop", "stand"];

    public static void Build()
    {
        CampScene.Build(Trees);
        var random = new RandomSource(9);
        for (var i = 0; i < Figures; i++)
        {
            float x = random.Range(-8.5f, 8.5f), z = random.Range(-5.5f, 4f), turn = random.Range(0f, 360f), start = random.Value;
            if (i % 3 == 0)
                PutRole(Clips[i / 3 % Clips.Length], x, z, turn, start);
            else
                Props.PutBody($"Model/Late/{Late[i % Late.Length]}", $"Anim/Late/{LateClips[i / 3 % LateClips.Length]}", x, z, turn, start);
        }
    }

    static void PutRole(string clip, float x, float z, float turn, float start)
    {
        var body = Props.PutBody(
            "Model/Role/plumber/body", $"Anim/Human/{clip}", x, z, turn, start,
            "Model/Role/plumber/clothes", "Model/Role/plumber/legs", "Model/Role/plumber/feet", "Model/Hair/plumber1");
        if (body.Get<SkinnedRenderer>() is { } skin)
            skin.Tint = new Color(0.86f, 0.66f, 0.52f);
    }
}
