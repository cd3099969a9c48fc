#include Finish.glsl
in vec2 vPlace;
out vec4 oColor;
uniform vec3 uAhead;
uniform vec3 uRight;
uniform vec3 uUp;
uniform vec3 uZenith;
uniform vec3 uHorizon;

void main()
{
    float height = normalize(uAhead + uRight * vPlace.x + uUp * vPlace.y).y;
    oColor = vec4(finish(mix(uHorizon, uZenith, smoothstep(0.0, 0.6, height))), 1.0);
}
