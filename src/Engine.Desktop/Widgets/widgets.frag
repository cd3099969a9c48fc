in vec2 at;
in vec4 kind;
in vec4 tint;

out vec4 result;

#ifdef HOLE
// Left, right, upper and lower edge of the hole in parts of the whole; "at" runs from the lower left corner.
uniform vec4 hole;

void main()
{
    if (at.x > hole.x && at.x < hole.y && at.y < hole.z && at.y > hole.w)
        discard;
    result = vec4(tint.rgb * tint.a, tint.a);
}
#else
uniform sampler2D picture;
uniform sampler2D letters;

void main()
{
    if (kind.x > 0.5)
    {
        float cover = tint.a * texture(letters, at / vec2(textureSize(letters, 0))).r;
        result = vec4(tint.rgb * cover, cover * (1.0 - kind.z));
        return;
    }

    vec4 shown = texture(picture, at / vec2(textureSize(picture, 0))) * tint;
    if (kind.y > 0.5)
        shown.rgb = vec3(dot(shown.rgb, vec3(0.3, 0.59, 0.11)));
    shown.rgb *= 1.0 + 0.25 * kind.w;
    result = vec4(shown.rgb * shown.a, shown.a * (1.0 - kind.z));
}
#endif
