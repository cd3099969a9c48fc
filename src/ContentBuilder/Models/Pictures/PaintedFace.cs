using Engine;

namespace ContentBuilder.Models.Pictures;

/// <summary>Three corners in the world.</summary>
readonly record struct PaintedFace(Vertex A, Vertex B, Vertex C);
