/*
 * Holds the recorded details of a terrain as plain records and builds them from text. TryParse
 * turns the numbers into one DetailInfo and gives each detail the key of the cell it stands in.
 * OnCreated groups the details by that key and OnFrame looks cells up by it, so both sides have to
 * build it with GetKey.
 */
using System.Numerics;
using Engine;

namespace Zell.Scene;

partial class ZellTerrainDetails
{
    /// <summary>How one kind of detail was sown.</summary>
    public sealed record Prototype
    {
        public Color dryColor { get; init; } = new(0.5f, 0.5f, 0.5f);

        public Color healthyColor { get; init; } = Color.White;

        public float maxHeight { get; init; } = 2.5f;

        public float maxWidth { get; init; } = 2.5f;

        public float minHeight { get; init; } = 0.2f;

        public float minWidth { get; init; } = 0.2f;

        public float noiseSpread { get; init; } = 2;

        public bool isBillbard { get; init; }
    }

    /// <summary>One tuft or pebble.</summary>
    public sealed record DetailObjectInfo
    {
        /// <summary>The key of its cell.</summary>
        public long dataKey { get; init; }

        /// <summary>
        /// -1 belongs to no prototype, and InitPatch passes over such a detail.
        /// </summary>
        public int protoIdx { get; init; } = -1;

        public Vector3 localPos { get; init; }

        public Quaternion localRot { get; init; } = Quaternion.Identity;

        public Color color { get; init; } = Color.White;

        public float height { get; init; } = 2.5f;

        public float width { get; init; } = 2.5f;

        public bool isBillbard { get; init; }

        public bool isInShadow { get; init; }
    }

    /// <summary>All details of a terrain, which is cut into so many cells along x and z.</summary>
    public sealed record DetailInfo(
        Prototype[] prototypes, Vector3 terrainSize, int detailWidth, int detailHeight, DetailObjectInfo[] details)
    {
        /// <summary>
        /// Reads "prototypes,width,depth,cells along x,cells along z", then for each detail "|prototype,x,y,z,turn,width,height,shade".
        /// </summary>
        public static bool TryParse(string text, out DetailInfo? info)
        {
            info = null;
            // Width and depth must be above 0 because the positions below are divided by them; NaN
            // fails these comparisons too. The number of prototypes is let through as it is, and a
            // negative one becomes 0 below.
            if (NumberRows.Read(text, 5,
                8) is not [[var kinds, > 0 and var width, > 0 and var depth, >= 1 and var across, >= 1 and var along], .. var rows])
                return false;

            // The text tells only how many prototypes there are, so all entries are one and the
            // same default record. A detail's cell follows from its share of the terrain: x = 10
            // on a width of 64 with 32 cells gives 10 / 64 * 32 = column 5.
            info = new DetailInfo(
                [.. Enumerable.Repeat(new Prototype(), Math.Max((int)kinds, 0))],
                new Vector3(width, 0, depth),
                (int)across,
                (int)along,
                [.. rows.Select(row => new DetailObjectInfo
                {
                    dataKey = GetKey((int)(row[1] / width * across), (int)(row[3] / depth * along)),
                    protoIdx = (int)row[0],
                    localPos = new Vector3(row.AsSpan(1)),
                    localRot = Rotation.Yaw(row[4]),
                    width = row[5],
                    height = row[6],
                    isInShadow = row[7] != 0,
                })]);
            return true;
        }
    }
}

/// <summary>Marks the terrain whose details are recorded.</summary>
[Element("ZellTerrainDetailExportor")]
public sealed class ZellTerrainDetailExportor : Component;
