using Engine;

namespace ContentBuilder.Models.Pictures;

/// <summary>Three corners in the world. One that is cut out hides what lies behind it, and leaves a hole in the picture.</summary>
readonly record struct PaintedFace(Vertex A, Vertex B, Vertex C, bool IsCutOut = false);
