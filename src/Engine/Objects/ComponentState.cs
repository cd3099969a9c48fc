/*
 * Bits that Lifecycle combines in Component.State to order a component's steps.
 */
namespace Engine;

[Flags]
enum ComponentState
{
    None = 0,
    Created = 1,
    Started = 2,
    Shown = 4,
    WaitsForStart = 8,
    InFrameList = 16,
    InLateList = 32,
    InFixedList = 64,
    Condemned = 128,
}
