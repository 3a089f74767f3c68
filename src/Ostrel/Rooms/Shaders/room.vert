#version 330
layout(location = 0) in vec3 position;  // in the room: every piece is put in its place when its mesh is built
layout(location = 1) in vec2 source;    // place on the surface, in tiles of its pattern
layout(location = 3) in vec3 normal;
layout(location = 4) in vec4 ink;       // rgb: colour (sRGB); a: finish / 255
layout(location = 5) in vec4 extra;     // rgb: baked light (linear); a: second colour, 0xRRGGBB

uniform mat4 projection, world;
uniform mat4 sunView, windowView;       // from the room into the two shadow maps

out vec3 spot, pos, nrm, ambient, sunPos, windowPos;
out vec2 uv;
flat out vec3 first, second;            // colours of the pattern, linear
flat out int finish;

void main() {
    vec4 moved = world * vec4(position, 1.0);   // pieces move when they are exchanged; their pattern goes with them
    spot = position;
    pos = moved.xyz;
    nrm = mat3(world) * normal;
    uv = source;
    ambient = extra.rgb;

    int rgb = int(extra.a);
    finish = int(ink.a * 255.0 + 0.5);
    first = pow(ink.rgb, vec3(2.2));
    second = pow(vec3(rgb >> 16, (rgb >> 8) & 255, rgb & 255) / 255.0, vec3(2.2));

    // The shadows are those of the room at rest. 2 cm along the normal: nothing shadows itself.
    vec4 lifted = vec4(spot + normal * 0.02, 1.0);
    sunPos = (sunView * lifted).xyz;
    windowPos = (windowView * lifted).xyz;
    gl_Position = projection * moved;
}
