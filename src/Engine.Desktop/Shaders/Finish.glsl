// The tone curve, cool shade against warm light, and darker corners: the last steps for every colour of the world.
uniform vec2 uSize;
uniform float uVignette;

// The colour of the screen for a light: near the power of 1 / 2.2, but much faster.
vec3 toScreen(vec3 c)
{
    vec3 root = sqrt(c);
    vec3 second = sqrt(root);
    return 0.662002687 * root + 0.68412206 * second - 0.323583601 * sqrt(second) - 0.022541147 * c;
}

vec3 finish(vec3 c)
{
    c *= 0.94;
    c = (c * (2.51 * c + 0.03)) / (c * (2.43 * c + 0.59) + 0.14);
    c = toScreen(clamp(c, 0.0, 1.0));
    float light = dot(c, vec3(0.3, 0.59, 0.11));
    c = mix(vec3(light), c, 0.9);
    c = mix(c * vec3(0.93, 0.98, 1.1) + vec3(0.01, 0.012, 0.03), c * vec3(1.05, 1.0, 0.93), smoothstep(0.1, 0.75, light));
    vec2 fromCenter = gl_FragCoord.xy / uSize - 0.5;
    return c * (1.0 - dot(fromCenter, fromCenter) * uVignette);
}
