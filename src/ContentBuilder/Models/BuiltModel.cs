using Engine;

namespace ContentBuilder.Models;

/// <summary>What a model file gives the game.</summary>
/// <param name="Template">The tree of objects that draws the model.</param>
/// <param name="Meshes">The meshes that the tree refers to.</param>
/// <param name="Skeleton">The bones that the meshes follow; none for a stiff model.</param>
/// <param name="Material">The material that dyes a body or clothes; none for a stiff model.</param>
/// <param name="Files">The files that the model is made of: when one of them changes, it has to be built anew.</param>
public sealed record BuiltModel(
    Template Template,
    IReadOnlyList<Mesh> Meshes,
    Skeleton? Skeleton,
    Material? Material,
    IReadOnlyList<string> Files);
