// An opening that shows another camera's picture of the same view.
out vec4 oColor;
uniform sampler2D uTexture;
uniform vec2 uSize;

void main()
{
    vec2 seen = gl_FragCoord.xy / uSize;
    oColor = vec4(texture(uTexture, vec2(seen.x, 1.0 - seen.y)).rgb, 1.0);
}
