// How much of the sky things nearby hide from a place, and how far ahead the place is.
#include Depth.glsl
out vec4 oColor;
uniform float uRadius;

const int Samples = 8;

// The step to the neighbour on the side where the surface goes on.
vec3 along(vec3 place, ivec2 pixel, ivec2 step)
{
    vec3 next = placeOf(pixel + step) - place;
    vec3 back = place - placeOf(pixel - step);
    return abs(next.z) < abs(back.z) ? next : back;
}

void main()
{
    ivec2 small = ivec2(gl_FragCoord.xy);
    ivec2 pixel = small * 2;
    vec3 place = placeOf(pixel);
    vec3 n = normalize(cross(along(place, pixel, ivec2(1, 0)), along(place, pixel, ivec2(0, 1))));
    n = faceforward(n, place, n);

    // Sixteen neighbours look in directions of their own, and their mean is taken later.
    float turn = float((small.x & 3) * 4 + (small.y & 3)) * 0.3926991 * 5.0;
    vec2 size = vec2(textureSize(uDepth, 0));
    float reach = min(uRadius / (place.z * uLens.y) * 0.5, 0.15) * size.y;
    float hidden = 0.0;
    for (int i = 0; i < Samples; i++)
    {
        float part = (float(i) + 0.5) / float(Samples);
        float angle = turn + float(i) * 2.39996;
        vec3 way = placeOf(pixel + ivec2(vec2(cos(angle), sin(angle)) * part * reach)) - place;
        float r = dot(way, way);
        float near = max(1.0 - r / (uRadius * uRadius), 0.0);
        hidden += near * max(dot(way, n) * inversesqrt(r + 1e-5) - 0.12, 0.0);
    }

    // A wall counts for more than a blade of grass.
    hidden = min(hidden * 3.5 / float(Samples), 1.0);
    oColor = vec4(1.0 - hidden * sqrt(hidden), place.z, 0.0, 1.0);
}
