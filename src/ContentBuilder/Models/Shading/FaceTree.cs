using System.Numerics;

namespace ContentBuilder.Models.Shading;

/// <summary>Finds the first triangle that a ray meets: a tree of boxes, each split along its longest side.</summary>
sealed class FaceTree
{
    const int MostInLeaf = 4;

    readonly Triangle[] triangles;
    readonly Node[] nodes;
    int nodeCount;

    public FaceTree(IEnumerable<Face> faces)
    {
        triangles = [.. faces.Select(face => new Triangle(face))];
        nodes = new Node[Math.Max(triangles.Length * 2, 1)];
        Split(0, triangles.Length);
    }

    /// <summary>How far a ray gets, at most the given length, and whether it ends at the back of a triangle.</summary>
    public (float Distance, bool AtBack) Cast(Vector3 from, Vector3 direction, float length)
    {
        var atBack = false;
        Span<int> open = stackalloc int[64];
        var count = 1;
        open[0] = 0;
        var inverse = Vector3.One / direction;
        while (count > 0)
        {
            var index = open[--count];
            ref readonly var node = ref nodes[index];
            if (!node.Meets(from, inverse, length))
                continue;

            if (node.Count == 0)
            {
                open[count++] = node.Second;
                open[count++] = index + 1;
                continue;
            }

            for (var i = node.First; i < node.First + node.Count; i++)
            {
                if (triangles[i].Meets(from, direction, ref length))
                    atBack = Vector3.Dot(triangles[i].Normal, direction) > 0;
            }
        }

        return (length, atBack);
    }

    void Split(int first, int count)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly var triangle in triangles.AsSpan(first, count))
        {
            min = Vector3.Min(min, triangle.Min);
            max = Vector3.Max(max, triangle.Max);
        }

        var place = nodeCount++;
        nodes[place] = new Node(min, max, first, count, 0);
        if (count <= MostInLeaf)
            return;

        var size = max - min;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        triangles.AsSpan(first, count).Sort((a, b) => (a.Min[axis] + a.Max[axis]).CompareTo(b.Min[axis] + b.Max[axis]));
        Split(first, count / 2);
        nodes[place] = new Node(min, max, first, 0, nodeCount);
        Split(first + count / 2, count - count / 2);
    }

    /// <summary>A box around faces. A box without faces of its own is followed by its first half; the second stands further on.</summary>
    readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Count, int Second)
    {
        public bool Meets(Vector3 from, Vector3 inverse, float length)
        {
            Vector3 a = (Min - from) * inverse, b = (Max - from) * inverse;
            Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
            return MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0)) <= MathF.Min(
                MathF.Min(far.X, far.Y), MathF.Min(far.Z, length));
        }
    }

    readonly struct Triangle(Face face)
    {
        readonly Vector3 corner = face.A.Place;
        readonly Vector3 b = face.B.Place - face.A.Place;
        readonly Vector3 c = face.C.Place - face.A.Place;

        public Vector3 Normal { get; } = face.Normal;

        public Vector3 Min => corner + Vector3.Min(Vector3.Zero, Vector3.Min(b, c));

        public Vector3 Max => corner + Vector3.Max(Vector3.Zero, Vector3.Max(b, c));

        /// <summary>Whether a ray meets the triangle within its length, which then ends there.</summary>
        public bool Meets(Vector3 from, Vector3 direction, ref float length)
        {
            var across = Vector3.Cross(direction, c);
            var size = Vector3.Dot(b, across);
            if (MathF.Abs(size) < 1e-9f)
                return false;

            var offset = from - corner;
            var u = Vector3.Dot(offset, across) / size;
            if (u is < 0 or > 1)
                return false;

            var second = Vector3.Cross(offset, b);
            var v = Vector3.Dot(direction, second) / size;
            var distance = Vector3.Dot(c, second) / size;
            if (v < 0 || u + v > 1 || distance <= 0.001f || distance >= length)
                return false;

            length = distance;
            return true;
        }
    }
}
