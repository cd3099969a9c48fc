/*
 * Keeps colliders in a binary tree of boxes, so that a search skips a whole branch once its box is
 * missed. Nodes live in one array and name each other by index; a node with a collider is a leaf,
 * one without joins two children. Adding hangs a leaf beside a sibling under a new joint, removing
 * puts the sibling in the joint's place, and both then refit the boxes up to the root. A collider
 * remembers its leaf's index, which moving keeps.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// Finds colliders by place. Neighbours hang under common boxes; each leaf has some room, so that small moves change nothing.
/// </summary>
sealed class BoxTree
{
    const float Room = 0.25f;
    const int None = -1;
    const int MostDepth = 128;

    Node[] nodes = new Node[64];
    int root = None;
    int free = None;
    int used;

    public int Count { get; private set; }

    public void Add(Collider collider)
    {
        var leaf = Take();
        collider.Leaf = leaf;
        nodes[leaf].Collider = collider;
        Hang(leaf);
        Count++;
    }

    public void Remove(Collider collider)
    {
        // The collider has to be in the tree, since its Leaf is used as an index unchecked.
        Unhang(collider.Leaf);
        Release(collider.Leaf);
        collider.Leaf = None;
        Count--;
    }

    /// <summary>Puts a collider at another place when it has left the room of its leaf.</summary>
    public void Move(Collider collider)
    {
        var bounds = collider.Bounds;
        ref var leaf = ref nodes[collider.Leaf];
        var needed = Area(bounds.Min - new Vector3(Room), bounds.Max + new Vector3(Room));
        // A leaf that still holds its collider is hung anew once it is far too big, as after a
        // collider shrinks. A cube of side 1 needs sides of 1.5 and an area of 6.75, so its leaf
        // may stay up to 27.
        if (Contains(leaf, bounds) && Area(leaf.Min, leaf.Max) <= 4 * needed)
            return;

        Unhang(collider.Leaf);
        Hang(collider.Leaf);
    }

    /// <summary>Calls the visitor for each collider whose leaf the box touches.</summary>
    public void Visit<T>(Bounds box, ref T visitor) where T : struct, IBoxVisitor
    {
        Vector3 min = box.Min, max = box.Max;
        // Each joint taken off puts two children on, so the stack grows by one a level at most,
        // and 128 places suffice for a tree 127 levels deep.
        Span<int> stack = stackalloc int[MostDepth];
        var count = 0;
        if (root != None)
            stack[count++] = root;
        while (count > 0)
        {
            ref var node = ref nodes[stack[--count]];
            if (!Touches(node, min, max))
                continue;

            if (node.Collider is { } collider)
            {
                // The leaf is wider than the collider by its room, so the visitor may get
                // colliders that the box itself misses.
                visitor.Visit(collider);
                continue;
            }

            stack[count++] = node.Left;
            stack[count++] = node.Right;
        }
    }

    /// <summary>Calls the visitor for each collider whose leaf the ray enters; the visitor answers how far the ray still matters.</summary>
    public void Cast<T>(Ray ray, float length, ref T visitor) where T : struct, IRayVisitor
    {
        var slab = new Slab(ray.Origin, ray.Direction);
        Span<int> stack = stackalloc int[MostDepth];
        var count = 0;
        if (root != None)
            stack[count++] = root;
        while (count > 0)
        {
            ref var node = ref nodes[stack[--count]];
            if (!slab.Enters(node.Min, node.Max, length, out _))
                continue;

            if (node.Collider is { } collider)
            {
                // A visitor that answers a shorter length after a hit makes the remaining branches
                // beyond it drop out.
                length = visitor.Visit(collider, length);
                continue;
            }

            stack[count++] = node.Left;
            stack[count++] = node.Right;
        }
    }

    static bool Touches(in Node node, Vector3 min, Vector3 max) =>
        Vector3.LessThanOrEqualAll(node.Min, max) && Vector3.LessThanOrEqualAll(min, node.Max);

    static bool Contains(in Node node, Bounds bounds) =>
        Vector3.LessThanOrEqualAll(node.Min, bounds.Min) && Vector3.LessThanOrEqualAll(bounds.Max, node.Max);

    /// <summary>
    /// Half the surface of the box, which is enough because areas are only compared with each
    /// other.
    /// </summary>
    static float Area(Vector3 min, Vector3 max)
    {
        var size = max - min;
        return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
    }

    static float JointArea(in Node a, in Node b) => Area(Vector3.Min(a.Min, b.Min), Vector3.Max(a.Max, b.Max));

    void Hang(int leaf)
    {
        var bounds = nodes[leaf].Collider!.Bounds;
        nodes[leaf].Min = bounds.Min - new Vector3(Room);
        nodes[leaf].Max = bounds.Max + new Vector3(Room);
        if (root == None)
        {
            root = leaf;
            nodes[leaf].Parent = None;
            return;
        }

        var sibling = FindSibling(leaf);
        var above = nodes[sibling].Parent;
        // Take may replace the array, so nodes are reached by index here and no ref is held across
        // it.
        var joint = Take();
        nodes[joint].Left = sibling;
        nodes[joint].Right = leaf;
        nodes[joint].Parent = above;
        nodes[sibling].Parent = joint;
        nodes[leaf].Parent = joint;
        Replace(above, sibling, joint);
        Refit(joint);
    }

    /// <summary>Goes down to where the new leaf makes the boxes above it grow least.</summary>
    int FindSibling(int leaf)
    {
        ref var fresh = ref nodes[leaf];
        var place = root;
        while (nodes[place].Collider is null)
        {
            ref var node = ref nodes[place];
            var joint = JointArea(node, fresh);
            var growth = joint - Area(node.Min, node.Max);
            // The growth of this box is paid on either way down. With area 10 and joint area 12 it
            // is 2, so a child that costs 5 counts as 7, which beats stopping here for 12.
            var left = growth + Cost(node.Left, fresh);
            var right = growth + Cost(node.Right, fresh);
            if (joint < left && joint < right)
                break;

            place = left < right ? node.Left : node.Right;
        }

        return place;
    }

    /// <summary>
    /// Going on into a joint costs only what its box grows by; at a leaf a new joint has to be
    /// made, which costs its whole area.
    /// </summary>
    float Cost(int place, in Node fresh)
    {
        ref var node = ref nodes[place];
        var joint = JointArea(node, fresh);
        return node.Collider is null ? joint - Area(node.Min, node.Max) : joint;
    }

    /// <summary>
    /// Frees the joint but not the leaf, so that Move can hang the same leaf again.
    /// </summary>
    void Unhang(int leaf)
    {
        if (leaf == root)
        {
            root = None;
            return;
        }

        var joint = nodes[leaf].Parent;
        var above = nodes[joint].Parent;
        var sibling = nodes[joint].Left == leaf ? nodes[joint].Right : nodes[joint].Left;
        nodes[sibling].Parent = above;
        Replace(above, joint, sibling);
        Release(joint);
        Refit(above);
    }

    /// <summary>
    /// Changes only the link downwards; callers set the Parent of the fresh node themselves.
    /// </summary>
    void Replace(int above, int old, int fresh)
    {
        if (above == None)
            root = fresh;
        else if (nodes[above].Left == old)
            nodes[above].Left = fresh;
        else
            nodes[above].Right = fresh;
    }

    /// <summary>Fits the boxes from a node up to the root and keeps both sides of each about equally deep.</summary>
    void Refit(int place)
    {
        while (place != None)
        {
            // Balancing comes first because it may exchange the children from which this box and
            // depth are taken.
            Balance(place);
            ref var node = ref nodes[place];
            ref var left = ref nodes[node.Left];
            ref var right = ref nodes[node.Right];
            node.Min = Vector3.Min(left.Min, right.Min);
            node.Max = Vector3.Max(left.Max, right.Max);
            node.Depth = Math.Max(left.Depth, right.Depth) + 1;
            place = node.Parent;
        }
    }

    /// <summary>Exchanges the deeper grandchild with the shallower child.</summary>
    void Balance(int place)
    {
        int left = nodes[place].Left, right = nodes[place].Right;
        var (deep, shallow) = nodes[left].Depth > nodes[right].Depth ? (left, right) : (right, left);
        // Past this check the deep side has a depth of at least 2, so it is a joint and has
        // grandchildren to exchange.
        if (nodes[deep].Depth - nodes[shallow].Depth <= 1)
            return;

        int first = nodes[deep].Left, second = nodes[deep].Right;
        var up = nodes[first].Depth > nodes[second].Depth ? first : second;
        // With depths 3 and 1, and grandchildren of 2 and 1, the grandchild of 2 moves up and the
        // deep side falls to 2, so both sides are level.
        Replace(place, shallow, up);
        Replace(deep, up, shallow);
        nodes[up].Parent = place;
        nodes[shallow].Parent = deep;
        ref var node = ref nodes[deep];
        ref var a = ref nodes[node.Left];
        ref var b = ref nodes[node.Right];
        node.Min = Vector3.Min(a.Min, b.Min);
        node.Max = Vector3.Max(a.Max, b.Max);
        node.Depth = Math.Max(a.Depth, b.Depth) + 1;
    }

    int Take()
    {
        if (free != None)
        {
            var place = free;
            // Released nodes form a chain through Parent, and the last one released is used first.
            free = nodes[place].Parent;
            nodes[place] = default;
            return place;
        }

        if (used == nodes.Length)
            Array.Resize(ref nodes, used * 2);
        return used++;
    }

    void Release(int place)
    {
        // Writing a new node also lets go of the collider.
        nodes[place] = new Node { Parent = free };
        free = place;
    }

    struct Node
    {
        public Vector3 Min;
        public Vector3 Max;
        public int Parent;
        public int Left;
        public int Right;
        /// <summary>
        /// 0 at a leaf, otherwise one more than the deeper child.
        /// </summary>
        public int Depth;
        public Collider? Collider;
    }
}

interface IBoxVisitor
{
    void Visit(Collider collider);
}

interface IRayVisitor
{
    float Visit(Collider collider, float length);
}
