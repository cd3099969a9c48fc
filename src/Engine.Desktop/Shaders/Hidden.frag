// Shows where a thing stands behind the scenery: a veil of its colour, through which one still sees the scenery.
in vec3 vColor;
out vec4 oColor;

void main()
{
    oColor = vec4(vColor, 0.45);
}
