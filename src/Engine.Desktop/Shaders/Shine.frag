// Lays what shines over the picture, with a little mist around it.
in vec2 vPlace;
out vec4 oColor;
uniform sampler2D uPicture;

void main()
{
    oColor = vec4(texture(uPicture, vPlace * 0.5 + 0.5).rgb * 1.8, 1.0);
}
