uniform vec3 uEye;
uniform vec3 uFogColor;
// Where the haze begins, and one through its length.
uniform vec2 uFog;

vec3 fog(vec3 c, float far)
{
    float way = max(far - uFog.x, 0.0) * uFog.y;
    way *= way;
    return mix(c, uFogColor, way / (0.12 + way) * 0.93);
}
