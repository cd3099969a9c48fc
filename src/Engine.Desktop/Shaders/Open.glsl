// What hides somebody who must be seen is clear around him. The solid surface ends where the clear one begins.
#ifdef OPEN
// The middle of each, and how far around it one can see.
uniform vec4 uSights[8];

float open()
{
    vec3 way = normalize(vPlace - uEye);
    float clear = 0.0;
    for (int i = 0; i < 8 && uSights[i].w > 0.0; i++)
    {
        vec3 ahead = uSights[i].xyz - uEye;
        vec3 from = vPlace - uSights[i].xyz;
        // Nearer than he is, and higher than his knees. What runs past him hides nobody there: it clears little by little towards the eye.
        vec2 line = normalize(ahead.xz);
        float beside = abs(from.x * line.y - from.z * line.x);
        float before = smoothstep(-0.3, 0.1 + 2.0 * smoothstep(0.4, 1.1, beside), -dot(from.xz, line)) * smoothstep(-0.9, -0.7, from.y);
        // Before his feet there is only the inside of what hides him.
        vec3 aside = way * dot(ahead, way) - ahead;
        aside.y *= aside.y < 0.0 ? 1.5 : 1.0;
        clear = max(clear, before * smoothstep(1.0, 0.4, length(aside) / uSights[i].w));
    }

#ifdef PANE
    if (clear == 0.0)
        discard;
#else
    if (clear > 0.0)
        discard;
#endif
    return 1.0 - 0.65 * clear;
}
#else
float open()
{
    return 1.0;
}
#endif
