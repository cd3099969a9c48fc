// What is left of the light: the mean of sixteen neighbours that stand about as far ahead; see Occlusion.frag.
#include Depth.glsl
out vec4 oColor;
uniform sampler2D uShade;
uniform float uStrength;
uniform vec2 uFog;

void main()
{
    float z = ahead(ivec2(gl_FragCoord.xy));
    vec2 texel = 1.0 / vec2(textureSize(uShade, 0));
    vec2 corner = round(gl_FragCoord.xy * 0.5);
    vec2 sum = vec2(0.0);
    for (int i = 0; i < 4; i++)
    {
        vec2 found = texture(uShade, (corner + vec2((i & 1) * 2 - 1, (i & 2) - 1)) * texel).rg;
        sum += vec2(found.r, 1.0) * (max(1.0 - abs(found.g - z) * 3.0, 0.0) + 1e-4);
    }

    float way = max(z - uFog.x, 0.0) * uFog.y;
    float clear = 1.0 - way * way / (0.12 + way * way);
    oColor = vec4(vec3(1.0 - (1.0 - sum.x / sum.y) * uStrength * clear), 1.0);
}
