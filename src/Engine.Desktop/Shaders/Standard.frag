// Solid things in the light of the sun, the sky and the lamps.
#include Finish.glsl
#include Fog.glsl
#include Faded.glsl
in vec3 vPlace;
in vec3 vNormal;
in vec4 vColor;
// Glow, gloss, how much of the surface is there, and how much sun the clouds let through.
in vec4 vShine;
#ifdef MARKED
flat in vec4 vFlash;
flat in vec4 vOutline;
#endif
#ifdef MASKED
flat in int vLayer;
#endif
out vec4 oColor;

uniform vec3 uSun;
uniform vec3 uSunColor;
uniform vec3 uSky;
uniform vec3 uEquator;
#if LAMPS > 0
uniform vec4 uLampPlaces[LAMPS];
uniform vec3 uLampColors[LAMPS];
uniform int uLampMasks[LAMPS];
#endif
uniform sampler2DShadow uShadow;
uniform int uHasShadow;
uniform mat4 uShadowMatrix;
uniform float uShadowTexel;
uniform float uShadowBias;

// How much of the sun reaches the place.
float sunlight(vec3 n)
{
    if (uHasShadow == 0)
        return 1.0;

    vec3 s = (uShadowMatrix * vec4(vPlace + n * 0.035, 1.0)).xyz * 0.5 + 0.5;
    s.z -= uShadowBias;
    if (min(s.x, s.y) < 0.0 || max(s.x, s.y) > 1.0)
        return 1.0;
#if QUALITY < 2
    return texture(uShadow, s);
#else
    float t = uShadowTexel;
    return (texture(uShadow, s + vec3(-0.5 * t, -1.4 * t, 0.0)) + texture(uShadow, s + vec3(1.4 * t, -0.5 * t, 0.0))
        + texture(uShadow, s + vec3(0.5 * t, 1.4 * t, 0.0)) + texture(uShadow, s + vec3(-1.4 * t, 0.5 * t, 0.0))) * 0.25;
#endif
}

vec3 lamps(vec3 n)
{
    vec3 light = vec3(0.0);
#if LAMPS > 0
    for (int i = 0; i < LAMPS; i++)
    {
        vec3 way = uLampPlaces[i].xyz - vPlace;
        float r = dot(way, way);
        float reach = max(1.0 - r * uLampPlaces[i].w, 0.0);
#ifdef MASKED
        reach *= float(uLampMasks[i] >> vLayer & 1);
#endif
        light += uLampColors[i] * (reach * reach * (max(dot(n, way) * inversesqrt(r + 1e-6), 0.0) * 0.8 + 0.2) / (0.6 + r * 0.35));
    }
#endif
    return light;
}

void main()
{
    fade();
    vec3 n = normalize(vNormal);
    vec3 toEye = uEye - vPlace;
    float far = length(toEye);
    toEye /= far;
    float open = vColor.a;
    float facing = max(dot(n, uSun), 0.0);
    float sun = sunlight(n) * vShine.w;

    vec3 light = uSunColor * (facing * sun * (0.65 + open * 0.35)) + mix(uEquator, uSky, n.y * 0.5 + 0.5) * (open * open * 0.9 + 0.1);
    vec3 c = vColor.rgb * (light + lamps(n) * open);
    float edge = 1.0 - max(dot(n, toEye), 0.0);
    float rim = edge * edge * edge;
    float gloss = max(dot(n, normalize(toEye + uSun)), 0.0);
    gloss *= gloss * gloss;
    gloss *= gloss;
    gloss *= gloss;
    gloss *= gloss;
    c += uSunColor * (vec3(0.048, 0.05, 0.057) * (rim * open * (0.3 + sun * 0.7)) + gloss * vShine.y * 0.35 * sun);
    c = mix(c, vColor.rgb * 2.6, vShine.x);
#ifdef MARKED
    c += vOutline.rgb * (vOutline.a * rim * 2.0);
    c = mix(c, vFlash.rgb, vFlash.a);
#endif
    oColor = vec4(finish(fog(c, far)), vShine.z);
}
