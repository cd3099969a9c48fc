using System.Numerics;
using Engine;

namespace Stage.Scenes;

/// <summary>A camp by the road at low sun, for looking at the renderer's work.</summary>
static class CampScene
{
    static readonly string[] Wood = ["pine", "pine", "oak", "oak", "bare", "bush", "rock", "stones", "log"];

    public static void Build(int trees = 350)
    {
        var things = PutCamp();
        PutWood(things, trees);
        var ground = new SceneObject("Ground").Add<MeshRenderer>();
        ground.Mesh = CampGround.Make(things);
        ground.CastsShadow = false;
        PutGrass();
        PutBodies();
        PutLights();
        PutSmoke();
        PutCamera(12).Object.Add<AmbientOcclusion>().Enabled = Quality.Current.Level == Quality.Highest;
    }

    public static Camera PutCamera(float distance)
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.FieldOfView = 50;
        camera.Transform.Rotation = Rotation.Euler(48, 0, 0);
        camera.Transform.Position = new Vector3(0, 1, 0) - camera.Transform.Forward * distance;
        return camera;
    }

    static List<Vector3> PutCamp()
    {
        var things = new List<Vector3>();
        void Put(string name, float x, float z, float turn = 0, float size = 1, float radius = 0.6f)
        {
            Props.Put($"Model/{name}", x, z, turn, size);
            things.Add(new Vector3(x, radius * size, z));
        }

        Put("Scenery/hut", 0, 4, 0, 1, 2);
        Put("Build/campfire", 2.3f, -0.2f);
        Put("Build/crate", 3.2f, 2.9f, 191);
        Put("Build/crate", 4.2f, 3.5f, 163, 0.85f);
        Put("Scenery/barrel", -2.9f, 3.1f, 17);
        Put("Scenery/barrel", -3.1f, 3.9f, 80);
        Put("Build/car", -5.2f, -2.6f, 246, 1, 1.6f);
        Put("Scenery/warning", 4.2f, -1.35f, 14);
        Put("Scenery/barrel", 5.6f, -1, 120);
        for (var i = 0; i < 5; i++)
        {
            Put("Scenery/fence", -4.4f - i * 1.6f, 1.3f + i * 0.1f, i * 3, 1, 0.3f);
            Put("Scenery/fence", 5.2f + i * 1.6f, 1.1f, -i * 3, 1, 0.3f);
        }

        return things;
    }

    static void PutWood(List<Vector3> things, int trees)
    {
        var random = new RandomSource(5);
        while (trees > 0)
        {
            float x = random.Range(-36f, 36f), z = random.Range(-24f, 44f);
            var isCamp = MathF.Abs(x) < 7 && z is > -3 and < 7;
            if (isCamp || CampGround.ToRoad(x, z) < 3.2f
                || things.Exists(thing => Vector2.Distance(new Vector2(thing.X, thing.Z), new Vector2(x, z)) < 1.4f))
                continue;

            trees--;
            var size = random.Range(0.8f, 1.25f);
            Props.Put($"Model/Scenery/{Wood[random.Range(0, Wood.Length)]}", x, z, random.Range(0f, 360f), size);
            things.Add(new Vector3(x, 0.6f * size, z));
        }
    }

    static void PutGrass()
    {
        var random = new RandomSource(7);
        for (var i = 0; i < 2500; i++)
        {
            float x = random.Range(-24f, 24f), z = random.Range(-14f, 28f);
            var isYard = MathF.Abs(x) < 4 && z is > -3 and < 6;
            if (isYard || CampGround.ToRoad(x, z) < 2.6f || CampGround.IsBare(x, z))
                continue;

            var tuft = Props.Put("Model/Scenery/tuft", x, z, random.Range(0f, 360f), random.Range(0.7f, 1.4f));
            if (tuft.Get<MeshRenderer>() is { } blades)
                blades.CastsShadow = false;
        }
    }

    static void PutBodies()
    {
        Props.PutBody("Model/Hero/edda", "Anim/Human/skill_swing", 1.1f, -1.2f, 29, 0.4f);
        Props.PutBody("Model/Hero/colm", "Anim/Human/standcombat", 3.4f, 0.7f, -126, 0.2f);
        Props.PutBody("Model/Hero/imani", "Anim/Human/move", -2.9f, 1, 149, 0.15f);
        Props.PutBody("Model/Late/neighbour", "Anim/Late/skill_grab", 1.75f, -2.2f, -26, 0.3f);
        Props.PutBody("Model/Late/orderly", "Anim/Late/move", -1.4f, -2.6f, 57, 0.7f);
        Props.PutBody("Model/Late/angler", "Anim/Late/move", -2.6f, -4.1f, 46, 0.1f);
        Props.PutBody("Model/Late/constable", "Anim/Late/move", 4.6f, -3.4f, -57, 0.5f);
        Props.PutBody("Model/Late/jogger", "Anim/Late/dead", -0.6f, -0.5f, 126, 1);
    }

    public static void PutSun()
    {
        var sun = new SceneObject("Sun").Add<Light>();
        sun.CastsShadow = true;
        sun.Color = new Color(1, 0.787f, 0.597f);
        sun.Intensity = 3.05f;
        sun.Transform.LookAt(new Vector3(0.82f, -0.54f, 0.16f));
    }

    public static void PutLights()
    {
        PutSun();
        var fire = new SceneObject("Fire light").Add<Light>();
        fire.Kind = LightKind.Point;
        fire.Color = new Color(1, 0.676f, 0.38f);
        fire.Intensity = 5.2f;
        fire.Range = 5.5f;
        fire.Transform.Position = new Vector3(2.3f, 0.55f, -0.2f);
    }

    static void PutSmoke()
    {
        var place = new Vector3(2.3f, 0.25f, -0.2f);
        var flames = new SceneObject("Flames").Add<ParticleEffect>();
        flames.Transform.Position = place;
        flames.Glows = flames.Warm = true;
        flames.Rate = 26;
        flames.Life = new Vector2(0.4f, 0.8f);
        flames.Speed = new Vector2(0.5f, 1.1f);
        flames.Size = new Vector2(0.35f, 0.6f);
        flames.Area = new Vector3(0.12f, 0, 0.12f);
        flames.Colors = [new Color(1, 0.62f, 0.2f, 0), new Color(1, 0.5f, 0.14f, 0.55f), new Color(0.9f, 0.2f, 0.05f, 0)];

        var sparks = new SceneObject("Sparks").Add<ParticleEffect>();
        sparks.Transform.Position = place;
        sparks.Glows = sparks.Warm = true;
        sparks.Rate = 12;
        sparks.Life = new Vector2(0.8f, 1.8f);
        sparks.Speed = new Vector2(0.8f, 2);
        sparks.Size = new Vector2(0.04f, 0.08f);
        sparks.Gravity = -0.4f;
        sparks.Trail = 0.05f;
        sparks.Colors = [new Color(1, 0.8f, 0.4f), new Color(1, 0.5f, 0.2f), new Color(1, 0.3f, 0.1f, 0)];

        var smoke = new SceneObject("Smoke").Add<ParticleEffect>();
        smoke.Transform.Position = place + Vector3.UnitY * 0.5f;
        smoke.Warm = true;
        smoke.Rate = 5;
        smoke.Life = new Vector2(2, 3.5f);
        smoke.Speed = new Vector2(0.5f, 0.9f);
        smoke.Size = new Vector2(0.5f, 0.8f);
        smoke.Growth = new Curve(new CurveKey(0, 0.5f), new CurveKey(1, 2));
        smoke.Colors = [new Color(0.5f, 0.42f, 0.38f, 0), new Color(0.5f, 0.44f, 0.4f, 0.22f), new Color(0.5f, 0.45f, 0.42f, 0)];
    }
}
