// Solid things in the light of the sun, the sky and the lamps.
#include Finish.glsl
#include Fog.glsl
#include Faded.glsl
in vec3 vPlace;
in vec3 vNormal;
in vec4 vColor;
// Glow, gloss, and how much of the surface is there.
in vec3 vShine;
flat in vec4 vFlash;
flat in vec4 vOutline;
flat in int vLayer;
out vec4 oColor;

uniform vec3 uSun;
uniform vec3 uSunColor;
uniform vec3 uSky;
uniform vec3 uEquator;
uniform int uLampCount;
uniform vec4 uLampPlaces[LAMPS];
uniform vec4 uLampColors[LAMPS];
uniform int uLampMasks[LAMPS];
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

vec3 lamps(vec3 n, float open)
{
    vec3 light = vec3(0.0);
    for (int i = 0; i < uLampCount; i++)
    {
        vec3 way = uLampPlaces[i].xyz - vPlace;
        float r = dot(way, way);
        float reach = 1.0 - r * uLampPlaces[i].w;
        if (reach > 0.0 && (uLampMasks[i] >> vLayer & 1) != 0)
            light += uLampColors[i].rgb * reach * reach * (max(dot(n, way * inversesqrt(r)), 0.0) * 0.8 + 0.2) * open / (0.6 + r * 0.35);
    }

    return light;
}

void main()
{
    fade();
    vec3 n = normalize(vNormal);
    vec3 toEye = normalize(uEye - vPlace);
    float open = vColor.a;
    float facing = max(dot(n, uSun), 0.0);
    float sun = facing > 0.0 ? sunlight(n) : 1.0;

    vec3 light = uSunColor * facing * sun * mix(1.0, open, 0.35) + mix(uEquator, uSky, n.y * 0.5 + 0.5) * (open * open * 0.9 + 0.1);
    vec3 c = vColor.rgb * (light + lamps(n, open));
    float edge = 1.0 - max(dot(n, toEye), 0.0);
    float rim = edge * edge * edge;
    c += rim * uSunColor * vec3(0.048, 0.05, 0.057) * open * (0.3 + sun * 0.7);
    if (vShine.y > 0.0)
        c += vShine.y * pow(max(dot(n, normalize(toEye + uSun)), 0.0), 24.0) * uSunColor * 0.35 * sun;
    c = mix(c, vColor.rgb * 2.6, vShine.x);
    c += vOutline.rgb * vOutline.a * rim * 2.0;
    c = mix(c, vFlash.rgb, vFlash.a);
    oColor = vec4(finish(fog(c, vPlace)), vShine.z);
}
