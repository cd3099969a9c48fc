// Shows where a thing stands behind the scenery: a pattern of its colour, the same wherever parts of it lie over each other.
in vec3 vColor;
out vec4 oColor;

void main()
{
    ivec2 p = ivec2(gl_FragCoord.xy);
    if (((p.x + p.y) & 3) > 1)
        discard;
    oColor = vec4(vColor, 1.0);
}
