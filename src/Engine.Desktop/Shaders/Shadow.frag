// Leaves only its depth.
#include Faded.glsl

void main()
{
    fade();
}
