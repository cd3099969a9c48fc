// Flat pictures with their own light: numbers, marks, smoke, sparks.
in vec2 vPlace;
in vec4 vColor;
out vec4 oColor;
uniform sampler2D uTexture;

void main()
{
    oColor = texture(uTexture, vPlace) * vColor;
}
