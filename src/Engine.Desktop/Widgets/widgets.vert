layout(location = 0) in vec2 corner;
layout(location = 1) in vec2 pixel;
layout(location = 2) in vec4 look;
layout(location = 3) in vec4 color;

uniform vec2 screen;

out vec2 at;
out vec4 kind;
out vec4 tint;

void main()
{
    at = pixel;
    kind = look;
    tint = color;
    gl_Position = vec4(corner.x / screen.x * 2.0 - 1.0, 1.0 - corner.y / screen.y * 2.0, 0.0, 1.0);
}
