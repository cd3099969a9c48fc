// Where the things in the picture stand, seen from the camera: x right, y up, z ahead.
uniform sampler2D uDepth;
// How far the view opens to the sides for each metre ahead, and how distances became depths.
uniform vec4 uLens;

float ahead(ivec2 pixel)
{
    return uLens.w / (texelFetch(uDepth, clamp(pixel, ivec2(0), textureSize(uDepth, 0) - 1), 0).r * 2.0 - 1.0 - uLens.z);
}

vec3 placeOf(ivec2 pixel)
{
    vec2 place = (vec2(pixel) + 0.5) / vec2(textureSize(uDepth, 0)) * 2.0 - 1.0;
    return vec3(place * uLens.xy, 1.0) * ahead(pixel);
}
