// How much light is left where others stand close: the mean of sixteen neighbours that stand about as far ahead; see Occlusion.frag.
#include Depth.glsl
uniform sampler2D uShade;
uniform float uStrength;
uniform vec2 uFog;

float openness(vec2 place)
{
    vec2 pixel = place * vec2(textureSize(uDepth, 0));
    float z = ahead(ivec2(pixel));
    vec2 texel = 1.0 / vec2(textureSize(uShade, 0));
    vec2 corner = round(pixel * 0.5);
    vec2 sum = vec2(0.0);
    for (int i = 0; i < 4; i++)
    {
        vec2 found = texture(uShade, (corner + vec2((i & 1) * 2 - 1, (i & 2) - 1)) * texel).rg;
        sum += vec2(found.r, 1.0) * (max(1.0 - abs(found.g - z) * 3.0, 0.0) + 1e-4);
    }

    float way = max(z - uFog.x, 0.0) * uFog.y;
    float clear = 1.0 - way * way / (0.12 + way * way);
    return 1.0 - (1.0 - sum.x / sum.y) * uStrength * clear;
}
