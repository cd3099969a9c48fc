// Places the corners of all meshes in the world. The numbers of an instance stand in Instance.cs.
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec4 aColor;
layout(location = 3) in vec4 aSurface;
layout(location = 4) in vec4 iX;
layout(location = 5) in vec4 iY;
layout(location = 6) in vec4 iZ;
layout(location = 7) in vec4 iColor;
layout(location = 8) in float iPose;
layout(location = 9) in vec4 iDye;
layout(location = 10) in vec4 iFlash;
layout(location = 11) in vec4 iOutline;

uniform mat4 uViewProjection;
uniform float uTime;
uniform sampler2D uPoses;

#ifdef STANDARD
#include Light.glsl
#endif
#ifdef FADED
out float vPresence;
#endif
#ifdef SAWN
out float vAbove;
#endif
#ifdef PICTURE
out vec2 vPlace;
out vec4 vColor;
#endif
#ifdef HIDDEN
uniform vec3 uEye;
uniform vec3 uSunColor;
uniform vec3 uSky;
out vec3 vColor;
#endif

void main()
{
    vec4 p = vec4(aPosition, 1.0);
    vec3 n = aNormal;
#ifdef SKINNED
    int bone = int(aSurface.x * 255.0 + 0.5) * 3;
    int pose = int(iPose);
    vec4 x = texelFetch(uPoses, ivec2(bone, pose), 0);
    vec4 y = texelFetch(uPoses, ivec2(bone + 1, pose), 0);
    vec4 z = texelFetch(uPoses, ivec2(bone + 2, pose), 0);
    p.xyz = vec3(dot(x, p), dot(y, p), dot(z, p));
    n = vec3(dot(x.xyz, n), dot(y.xyz, n), dot(z.xyz, n));
#endif
    vec3 place = vec3(dot(iX, p), dot(iY, p), dot(iZ, p));
#ifndef SKINNED
    // Leaves and grass sway in the wind.
    place.xz += aSurface.z * 0.1 * vec2(sin(uTime * 1.7 + place.x * 0.6 + place.z * 0.4), cos(uTime * 1.3 + place.z * 0.7));
#endif
#ifdef BENT
    place.xz += (iDye.rb * 8.0 - 4.0) * aSurface.z * 0.25;
#endif
#ifdef HIDDEN
    // What only just dips into something, as soles into the ground, isn't hidden.
    place += normalize(uEye - place) * 0.4;
#endif
    gl_Position = uViewProjection * vec4(place, 1.0);
#ifdef FADED
    vPresence = iColor.a;
#endif
#ifdef SAWN
    vAbove = place.y - iPose;
#endif
#ifdef PICTURE
    vPlace = aNormal.xy;
    vColor = aColor * iColor;
#endif
#ifdef HIDDEN
    // By night it would shine.
    vColor = iColor.rgb * min(sqrt(0.4 * dot(uSunColor + uSky, vec3(0.3, 0.59, 0.11))), 1.0);
#endif
#ifdef STANDARD
#ifdef SKINNED
    vec3 color = aColor.rgb * iColor.rgb * mix(vec3(1.0), iDye.rgb, aSurface.z);
#else
    vec3 color = aColor.rgb * iColor.rgb;
#endif
    n = normalize(vec3(dot(iX.xyz, n), dot(iY.xyz, n), dot(iZ.xyz, n)));
    light(place, n, color, aColor.a, aSurface.yw, int(iDye.a * 255.0 + 0.5));
#endif
}
