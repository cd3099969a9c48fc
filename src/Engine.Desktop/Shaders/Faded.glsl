// A surface that is only partly there has holes between its pixels, and one that sinks thins out towards some height.
#ifdef FADED
in float vPresence;
#endif
#ifdef SAWN
in float vAbove;
#endif

void fade()
{
#ifdef SAWN
    // Without a pattern that one could see.
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    if (vAbove > -1.2 * grain)
        discard;
#endif
#ifdef FADED
    const float order[16] = float[](0.0, 8.0, 2.0, 10.0, 12.0, 4.0, 14.0, 6.0, 3.0, 11.0, 1.0, 9.0, 15.0, 7.0, 13.0, 5.0);
    ivec2 p = ivec2(gl_FragCoord.xy) & 3;
    if (vPresence * 16.0 <= order[p.y * 4 + p.x])
        discard;
#endif
}
