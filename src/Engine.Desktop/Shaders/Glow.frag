// What shines in a picture, found and spread at a small size: the colours and, in the last part, how much they shine.
in vec2 vPlace;
out vec4 oColor;
uniform sampler2D uPicture;
uniform vec2 uStep;

void main()
{
    vec2 place = vPlace * 0.5 + 0.5;
    vec4 sum = vec4(0.0);
#ifdef FIND
    for (int i = 0; i < 4; i++)
    {
        vec4 c = texture(uPicture, place + vec2(i & 1, i >> 1) * uStep - uStep * 0.5);
        float light = smoothstep(0.7, 0.1, c.a);
        sum += vec4(c.rgb * light, light);
    }

    oColor = sum * 0.25;
#else
    for (int i = 0; i < 16; i++)
    {
        float turn = float(i) * 2.39996;
        float r = sqrt((float(i) + 0.5) / 16.0);
        sum += texture(uPicture, place + vec2(cos(turn), sin(turn)) * r * uStep) * (1.25 - r);
    }

    oColor = sum / 9.4;
#endif
}
