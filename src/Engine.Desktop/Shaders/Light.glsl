// The light of a corner: all that changes evenly over a face is worked out here, once a corner instead of once a pixel.
uniform vec3 uEye;
uniform vec3 uSun;
uniform vec3 uSunColor;
uniform vec3 uSky;
uniform vec3 uEquator;
uniform float uClouds;
uniform mat4 uShadowMatrix;
uniform float uShadowBias;
// How strongly lamps and lit windows shine; what glows less than they do is a sign and always the same.
uniform float uLamps;
// Where the haze begins, and one through its length.
uniform vec2 uFog;

// What the sun adds where nothing stands before it, and what is there without it.
out vec3 vSunlit;
out vec3 vShaded;
// The place in the shadow texture.
out vec3 vShadow;
// The haze, and how much of the surface is there.
out vec2 vHaze;
#if LAMPS > 0 || defined(GLOSSY) || defined(OPEN)
out vec3 vPlace;
#endif
#if LAMPS > 0 || defined(GLOSSY)
out vec3 vNormal;
#endif
#if LAMPS > 0
out vec3 vColor;
#endif
#ifdef GLOSSY
out float vGloss;
#endif
#ifdef MASKED
flat out int vLayer;
#endif

vec3 linear(vec3 c)
{
    return c * (c * (c * 0.305306011 + 0.682171111) + 0.012522878);
}

void light(vec3 place, vec3 n, vec3 color, float open, vec2 shine, int layer)
{
    color = linear(color);
    shine.x *= mix(1.0, uLamps, smoothstep(0.7, 0.9, shine.x));
    vec3 toEye = uEye - place;
    float far = length(toEye);
    float edge = 1.0 - max(dot(n, toEye) / far, 0.0);
    float rim = edge * edge * edge;

    // Clouds drift over the land.
    float cloud = sin(place.x * 0.09 + uTime * 0.11) + sin(place.z * 0.12 - place.x * 0.04 + uTime * 0.07);
    vec3 sun = uSunColor * (1.0 - uClouds * smoothstep(0.3, 1.4, cloud));
    vec3 edgeLight = sun * vec3(0.048, 0.05, 0.057) * rim * open;
    vSunlit = color * sun * (max(dot(n, uSun), 0.0) * (0.65 + open * 0.35)) + edgeLight * 0.7;
    // Shade takes some of a thing's own colour away, so that it is the same blue on grass, mud and stone.
    vec3 dull = mix(color, vec3(dot(color, vec3(0.3, 0.59, 0.11))), 0.35);
    vShaded = dull * mix(uEquator, uSky, n.y * 0.5 + 0.5) * (open * open * 0.8 + 0.2) + edgeLight * 0.3;
#ifdef SKINNED
    // Who moves stands out from the land: light from the eye, and a bright edge that stays in the shade.
    vShaded += (color * (0.26 * (1.0 - edge)) + (color + 0.04) * uSky * (rim * 1.2)) * open;
#endif
#ifdef LUMINOUS
    vShaded += (color + linear(iColor.rgb) * 0.25) * (0.55 + 0.3 * n.y);
#endif

    // Its own glow, shining edges and a flash take the place of the light that falls in.
    float rest = (1.0 - shine.x) * (1.0 - iFlash.a);
    vShaded = mix(vShaded, color * 2.6, shine.x) + iOutline.rgb * (iOutline.a * rim * 2.0);
    // Whoever flashes does so in his own colours, and by night not as brightly as by day: else he would turn to paper.
    float glare = clamp(dot(uSunColor * 0.7 + uSky, vec3(0.33)), 0.25, 1.0);
    vShaded = mix(vShaded, (color * 2.2 + 0.05) * iFlash.rgb * glare, iFlash.a);
    vSunlit *= rest;

    vShadow = (uShadowMatrix * vec4(place + n * 0.035, 1.0)).xyz * 0.5 + 0.5;
    vShadow.z -= uShadowBias;
    // Haze gathers on the bed of the lake.
    float way = (max(far - uFog.x, 0.0) + clamp(-place.y, 0.0, 1.5) * 2.0) * uFog.y;
    // Of a solid thing the last part tells how little it shines; see Glow.frag.
    vHaze = vec2(way * way / (0.12 + way * way) * 0.93, iColor.a < 0.999 ? iColor.a : 1.0 - shine.x);
#if LAMPS > 0 || defined(GLOSSY) || defined(OPEN)
    vPlace = place;
#endif
#if LAMPS > 0 || defined(GLOSSY)
    vNormal = n;
#endif
#if LAMPS > 0
    vColor = color * (open * rest);
#endif
#ifdef GLOSSY
    vGloss = shine.y;
#endif
#ifdef MASKED
    vLayer = layer;
#endif
}
