using ContentBuilder.Models.Shapes;

namespace ContentBuilder.Models;

/// <summary>A shape and the bones that its two ends follow.</summary>
sealed record PartShape(ShapeRow Row, string Bone, string? EndBone, float LongestSide);
