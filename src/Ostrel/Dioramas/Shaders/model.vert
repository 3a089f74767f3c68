#version 330
layout(location = 0) in vec3 position;  // in the room: every piece is put in its place when its mesh is built
layout(location = 1) in vec2 source;    // place on the surface, in tiles of its pattern
layout(location = 3) in vec3 normal;
layout(location = 4) in vec4 ink;       // rgb: root of the linear colour; a: finish / 255
layout(location = 5) in vec4 extra;     // rgb: baked light (linear); a: the second colour, 0xRRGGBB

uniform mat4 projection, world;         // pieces move when they are exchanged; light and pattern stay those of the piece at rest
uniform mat4 sunView, windowView;       // from the room into the two shadow maps

out vec3 pos, nrm, ambient, sunPos, windowPos;
out vec2 uv;
flat out vec3 first, second;            // colours of the pattern, linear
flat out int finish;

void main() {
    pos = position;
    nrm = normal;
    uv = source;
    ambient = extra.rgb;
    first = ink.rgb * ink.rgb;
    finish = int(ink.a * 255.0 + 0.5);

    int rgb = int(extra.a);
    second = vec3(rgb >> 16, (rgb >> 8) & 255, rgb & 255) / 255.0;
    second *= second;

    vec4 lifted = vec4(position + normal * 0.02, 1.0);  // 2 cm along the normal: nothing shadows itself
    sunPos = (sunView * lifted).xyz;
    windowPos = (windowView * lifted).xyz;
    gl_Position = projection * (world * vec4(position, 1.0));
}
