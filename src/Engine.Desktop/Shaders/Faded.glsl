// A surface that is only partly there has holes between its pixels, and one that sinks ends at some height.
#ifdef FADED
in float vPresence;
#endif
#ifdef SAWN
in float vAbove;
#endif

void fade()
{
#ifdef SAWN
    if (vAbove > 0.0)
        discard;
#endif
#ifdef FADED
    const float order[16] = float[](0.0, 8.0, 2.0, 10.0, 12.0, 4.0, 14.0, 6.0, 3.0, 11.0, 1.0, 9.0, 15.0, 7.0, 13.0, 5.0);
    ivec2 p = ivec2(gl_FragCoord.xy) & 3;
    if (vPresence * 16.0 <= order[p.y * 4 + p.x])
        discard;
#endif
}
