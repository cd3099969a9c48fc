// Haze at the horizon, clear air above, and thin clouds that turn with the sky.
#include Finish.glsl
in vec2 vPlace;
out vec4 oColor;
uniform vec3 uAhead;
uniform vec3 uRight;
uniform vec3 uUp;
uniform vec3 uZenith;
uniform vec3 uHorizon;
uniform float uTurn;

void main()
{
    vec3 way = normalize(uAhead + uRight * vPlace.x + uUp * vPlace.y);
    float height = max(way.y, 0.0);
    float turn = atan(way.x, way.z) + uTurn;
    float cloud = sin(turn * 3.0 + height * 9.0) + sin(turn * 7.0 - height * 16.0) * 0.6 + sin(turn * 13.0 + height * 31.0) * 0.3;
    vec3 air = mix(uHorizon, uZenith, smoothstep(0.0, 0.6, height));
    oColor = vec4(finish(mix(air, uHorizon * 1.6, smoothstep(0.5, 1.6, cloud) * smoothstep(0.02, 0.2, height) * 0.6)), 1.0);
}
