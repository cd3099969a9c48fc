// How much light is left: the mean of sixteen neighbours that stand about as far ahead; see Occlusion.frag.
#include Depth.glsl
out vec4 oColor;
uniform sampler2D uShade;
uniform float uStrength;
uniform vec2 uFog;
// Where one sees through things; their own surfaces would get the shade of what stands behind.
uniform vec4 uDiscs[8];

void main()
{
    // Of the corner to the upper right, so that there are as many neighbours on either side.
    vec2 corner = gl_FragCoord.xy + 0.5;
    float z = ahead(ivec2(corner * 2.0));
    vec2 texel = 1.0 / vec2(textureSize(uShade, 0));
    vec2 sum = vec2(0.0);
    for (int i = 0; i < 4; i++)
    {
        vec2 found = texture(uShade, (corner + vec2((i & 1) * 2 - 1, (i & 2) - 1)) * texel).rg;
        sum += vec2(found.r, 1.0) * (max(1.0 - abs(found.g - z) * 3.0, 0.0) + 1e-4);
    }

    float way = max(z - uFog.x, 0.0) * uFog.y;
    float clear = 1.0 - way * way / (0.12 + way * way);
    for (int i = 0; i < 8 && uDiscs[i].z > 0.0; i++)
        clear *= smoothstep(0.7, 1.0, length((gl_FragCoord.xy * texel - uDiscs[i].xy) / uDiscs[i].zw));
    oColor = vec4(1.0 - (1.0 - sum.x / sum.y) * uStrength * clear);
}
