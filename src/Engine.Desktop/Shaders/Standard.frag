// Solid things in the light of the sun, the sky and the lamps; see Light.glsl for what comes in.
#include Finish.glsl
#include Faded.glsl
in vec3 vSunlit;
in vec3 vShaded;
in vec3 vShadow;
in vec2 vHaze;
#if LAMPS > 0 || defined(GLOSSY) || defined(OPEN)
in vec3 vPlace;
#endif
#if LAMPS > 0 || defined(GLOSSY)
in vec3 vNormal;
#endif
#if LAMPS > 0
in vec3 vColor;
uniform vec4 uLampPlaces[LAMPS];
uniform vec3 uLampColors[LAMPS];
uniform vec3 uLampBeams[LAMPS];
uniform int uLampMasks[LAMPS];
#endif
#if defined(GLOSSY) || defined(OPEN)
uniform vec3 uEye;
#endif
#include Open.glsl
#ifdef GLOSSY
in float vGloss;
uniform vec3 uSun;
#endif
#ifdef MASKED
flat in int vLayer;
#endif
out vec4 oColor;

uniform vec3 uFogColor;
uniform sampler2DShadow uShadow;
uniform float uShadowStrength;
uniform float uShadowTexel;

#ifdef RIPPLED
uniform float uTime;
uniform sampler2D uTexture;

// The slope of the waves at the place.
vec2 wave;

vec2 ripple()
{
    vec2 p = vPlace.xz;
    float swell = sin(p.x * 0.9 + p.y * 0.5 + uTime * 0.6);
    return vec2(sin(p.y * 4.6 + p.x * 1.1 + swell * 1.7 + uTime * 1.5), sin(p.x * 2.3 - p.y * 3.1 + swell * 1.3 - uTime * 1.1));
}
#endif

// How much of the sun reaches the place.
float sunlight()
{
    if (uShadowStrength == 0.0 || min(vShadow.x, vShadow.y) < 0.0 || max(vShadow.x, vShadow.y) > 1.0)
        return 1.0;
    vec3 at = vShadow;
    float strength = uShadowStrength, t = uShadowTexel;
#ifdef RIPPLED
    // Waves carry light into a shadow, and sway and soften its edges.
    at.xy += 3.0 * t * wave;
    strength *= 0.45;
    t *= 3.0;
#endif
#if QUALITY < 2
    return mix(1.0, texture(uShadow, at), strength);
#else
    float light = (texture(uShadow, at + vec3(-0.4 * t, -1.4 * t, 0.0)) + texture(uShadow, at + vec3(1.4 * t, 0.3 * t, 0.0))
        + texture(uShadow, at + vec3(-1.0 * t, 1.1 * t, 0.0))) * (1.0 / 3.0);
    return mix(1.0, light, strength);
#endif
}

#if LAMPS > 0
// How far each lamp shines to all sides; see LampWalls.cs.
uniform sampler2D uWalls;

// Whether nothing stands between a lamp and the place. What is higher than walls is lit over them.
float unwalled(int lamp, vec2 way)
{
    float wall = texture(uWalls, vec2(atan(way.y, way.x) * 0.15915494 + 0.5, (float(lamp) + 0.5) / 8.0)).r;
    return max(1.0 - smoothstep(0.12, 0.3, length(way) - wall), smoothstep(2.1, 2.6, vPlace.y));
}

// How much of a lamp's light goes that way. A beam doesn't reach the roofs.
float beam(int lamp, vec2 way)
{
    vec3 aim = uLampBeams[lamp];
    float low = aim.z < -1.0 ? 1.0 : 1.0 - smoothstep(2.0, 3.2, vPlace.y);
    return low * smoothstep(aim.z, mix(aim.z, 1.0, 0.6), dot(aim.xy, way) * inversesqrt(dot(way, way) + 1e-6));
}

vec3 lamps()
{
    vec3 light = vec3(0.0);
    for (int i = 0; i < LAMPS; i++)
    {
        vec3 way = uLampPlaces[i].xyz - vPlace;
        float r = dot(way, way);
        float reach = max(1.0 - r * uLampPlaces[i].w, 0.0);
#ifdef MASKED
        reach *= float(uLampMasks[i] >> vLayer & 1);
#endif
        if (reach > 0.0)
            reach *= sqrt(beam(i, -way.xz));
        if (reach > 0.0)
            reach *= sqrt(unwalled(i, -way.xz));
        light += uLampColors[i] * (reach * reach * (max(dot(vNormal, way) * inversesqrt(r + 1e-6), 0.0) * 0.8 + 0.2) / (0.6 + r * 0.35));
    }

    return light;
}
#endif

void main()
{
    fade();
    float presence = open();
#ifdef RIPPLED
    wave = ripple();
#endif
    float sun = sunlight();
    vec3 c = vSunlit * sun + vShaded;
#if LAMPS > 0
    c += vColor * lamps();
#endif
#ifdef RIPPLED
    c *= 0.8 + wave.x * 0.035 + smoothstep(0.93, 1.0, wave.x) * max(wave.y, 0.0) * 0.22;
#elif defined(GLOSSY)
    vec3 n = normalize(vNormal);
    float gloss = max(dot(n, normalize(normalize(uEye - vPlace) + uSun)), 0.0);
    c += vSunlit * (pow(gloss, 24.0) * vGloss * 2.0 * sun);
#endif
    oColor = vec4(finish(mix(c, uFogColor, vHaze.x)), vHaze.y);
#ifdef PANE
    oColor.a = presence;
#endif
#ifdef MIRRORING
    vec2 seen = gl_FragCoord.xy / uSize + wave * vec2(0.004, 0.002);
    // In the haze the picture holds little but haze and the outlines of what stands in it.
    float clear = clamp(1.0 - 3.0 * vHaze.x, 0.0, 1.0);
    // The picture is small, and water softens what it shows.
    vec2 at = vec2(seen.x, 1.0 - seen.y);
    vec2 t = 1.2 / vec2(textureSize(uTexture, 0));
    vec3 image = texture(uTexture, at + t).rgb + texture(uTexture, at - t).rgb
        + texture(uTexture, at + vec2(t.x, -t.y)).rgb + texture(uTexture, at - vec2(t.x, -t.y)).rgb;
    oColor.rgb = mix(oColor.rgb, 0.25 * image * (oColor.rgb + 0.36), 0.55 * clear);
#endif
}
