uniform vec3 uEye;
uniform vec3 uFogColor;
// Where the haze begins, and one through its length.
uniform vec2 uFog;

vec3 fog(vec3 c, vec3 place)
{
    float way = max(distance(place, uEye) - uFog.x, 0.0) * uFog.y;
    return mix(c, uFogColor, min(1.0 - exp(-2.66 * way * sqrt(way)), 0.93));
}
