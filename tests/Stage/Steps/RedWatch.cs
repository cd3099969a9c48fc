using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Stage.Steps;

/// <summary>Notes the blows that hit the player where the ground wasn't red, or only just.</summary>
public sealed class RedWatch
{
    /// <summary>Seconds for which a strip still counts that was red: somebody flies along it.</summary>
    const double Flight = 0.95;

    /// <summary>Seconds in which the red can have gone before the blow is heard of, and those in which the player can have left his place.</summary>
    const double Afterglow = 0.25, Answer = 0.12;

    /// <summary>Metres from the rim at which nobody can tell whether he stands in or out.</summary>
    const float Rim = 0.1f;

    /// <summary>Hit points that nobody minds.</summary>
    const int Scratch = 5;

    readonly Player player;
    readonly Dictionary<BlowMark, Ground> red = [];
    readonly Queue<(double Time, Vector3 Place)> steps = [];
    int health;

    public RedWatch(Player player)
    {
        this.player = player;
        health = player.Get<VitalState>().Health;
    }

    /// <summary>What has hit him beside the red ground: who, with which skill, and how hard.</summary>
    public List<string> Beside { get; } = [];

    /// <summary>The shortest time for which the ground was red before a blow, in seconds.</summary>
    public double Shortest { get; private set; } = double.PositiveInfinity;

    /// <summary>To be called after each frame, before somebody heals him.</summary>
    public void Note(float seconds)
    {
        // He has left the map.
        if (SceneUnitContainer.MainPlayer is null)
            return;

        Look();
        var now = player.Get<VitalState>().Health;
        if (health - now > Scratch)
            Judge(health - now);
        health = now;
    }

    /// <summary>Somebody has healed him.</summary>
    public void Forget() => health = player.Get<VitalState>().Health;

    public override string ToString() => FormattableString.Invariant($"{Beside.Count} beside the red ground, {Shortest:0.00} s to leave it");

    void Look()
    {
        foreach (var mark in NodePath.Find("Fill").Concat(NodePath.Find("Area")).Select(static node => node.Get<BlowMark>()))
        {
            if (mark is not { Warns: true, Object: { Parent: { } effect } node } || node.Get<MeshRenderer>()?.Mesh is not { } mesh)
                continue;

            var start = red.TryGetValue(mark, out var known) && Time.Now - known.Seen < Answer ? known.Start : Time.Now;
            var place = effect.Transform.Position;
            var turn = effect.Transform.Rotation;
            red[mark] = new(mesh, place, turn, node.Transform.LocalPosition, mark.Angle == 0, start, Time.Now);
        }

        steps.Enqueue((Time.Now, SceneUnitContainer.MainPlayer!.Position));
        while (steps.Peek().Time < Time.Now - Answer)
            steps.Dequeue();
    }

    void Judge(int harm)
    {
        var grounds = red.Values.Where(static ground => Time.Now - ground.Seen < (ground.IsStrip ? Flight : Afterglow))
            .Where(ground => steps.Any(step => ground.Covers(step.Place))).ToList();
        if (grounds.Count > 0)
        {
            Shortest = Math.Min(Shortest, grounds.Max(static ground => Time.Now - ground.Start));
            return;
        }

        var strikers = SceneUnitContainer.Mobs.OfType<MonsterComponent>().Where(static mob => mob.SkillMgr?.RunningSkill is not null);
        Beside.Add($"{harm} by {string.Join('+', strikers.Select(Describe))}");
    }

    static string Describe(MonsterComponent striker)
    {
        var way = (SceneUnitContainer.MainPlayer!.Position - striker.Position) with { Y = 0 };
        var blow = $"{striker.myProperty?.CsvGenerator?.iID} with {striker.SkillMgr!.RunningSkill!.Data.iSkillID}";
        return FormattableString.Invariant($"{blow}, {way.Length():0.0} m and {Rotation.Angle(striker.Direction, way):0} degrees from him");
    }

    /// <summary>Ground that is red, or was so a moment ago.</summary>
    readonly record struct Ground(Mesh Mesh, Vector3 Place, Quaternion Turn, Vector3 Begin, bool IsStrip, double Start, double Seen)
    {
        public bool Covers(Vector3 feet)
        {
            var inwards = (Place - feet).HorizonDirection().Normalized() * Rim;
            var local = Vector3.Transform(feet + inwards - Place, Quaternion.Inverse(Turn)) - Begin;
            return Mesh.IsBetween(local with { Y = 1 }, local with { Y = -1 });
        }
    }
}
