// The last touch to the picture of a camera; each effect is there only when it is asked for.
in vec2 vPlace;
out vec4 oColor;
uniform sampler2D uPicture;
uniform sampler2D uGlow;
uniform sampler2D uOpenness;
uniform sampler2D uRamp;
uniform vec2 uSize;
uniform vec2 uWave;
uniform float uRadius;

void main()
{
    vec2 place = vPlace * 0.5 + 0.5;
#ifdef WAVE
    // uWave holds the strength and the seconds since the drop fell.
    vec2 way = (place - 0.5) * vec2(uSize.x / uSize.y, 1.0);
    float r = length(way) + 1e-4;
    float ring = r - uWave.y * 0.8;
    place += way / r * vec2(uSize.y / uSize.x, 1.0) * sin(ring * 40.0) * exp(-ring * ring * 30.0) * uWave.x;
#endif
    vec4 seen = texture(uPicture, place);
    vec3 c = seen.rgb;
#ifdef BLUR
    for (int i = 0; i < 24; i++)
    {
        float turn = float(i) * 2.39996;
        c += texture(uPicture, place + vec2(cos(turn) * uSize.y / uSize.x, sin(turn)) * sqrt((float(i) + 0.5) / 24.0) * uRadius).rgb;
    }
    c /= 25.0;
#endif
#ifdef OCCLUDED
    // Each of its pixels stands for the upper right corner; see Openness.frag.
    c *= texture(uOpenness, place - 0.5 / vec2(textureSize(uOpenness, 0))).r;
#endif
#ifdef GLOW
    // What shines itself keeps its colour: the less of it is left in the last part, the less comes on top.
    c += texture(uGlow, place).rgb * (0.3 + 1.5 * seen.a);
#endif
#ifdef GREY
    c = vec3(dot(c, vec3(0.3, 0.59, 0.11)));
#endif
#ifdef RAMP
    c = texture(uRamp, vec2(c.r, 0.5)).rgb;
#endif
    oColor = vec4(c, 1.0);
}
