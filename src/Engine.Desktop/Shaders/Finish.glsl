// The tone curve, cool shade against warm light, and darker corners: the last steps for every colour of the world.
uniform vec2 uSize;
uniform float uVignette;

// The colour of the screen for a light: near the power of 1 / 2.2, but much faster.
vec3 toScreen(vec3 c)
{
    return 1.16 * sqrt(c) - 0.16 * c;
}

vec3 finish(vec3 c)
{
    c = (c * (2.51 * c + 0.03)) / (c * (2.43 * c + 0.59) + 0.14);
    c = toScreen(clamp(c, 0.0, 1.0));
    float light = dot(c, vec3(0.3, 0.59, 0.11));
    c = mix(c * vec3(0.88, 0.97, 1.13) + vec3(0.0, 0.01, 0.035), c * vec3(1.045, 1.0, 0.94), smoothstep(0.1, 0.7, light));
    c = mix(vec3(light), c, 1.1);
    c = mix(c, c * c * (3.0 - 2.0 * c), 0.4);
    vec2 fromCenter = gl_FragCoord.xy / uSize - 0.5;
    return c * (1.0 - dot(fromCenter, fromCenter) * uVignette);
}
