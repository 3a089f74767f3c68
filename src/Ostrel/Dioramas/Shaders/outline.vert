#version 330
layout(location = 0) in vec3 position;
layout(location = 3) in vec3 normal;
uniform mat4 projection, world;
uniform float width;    // 0 for the piece itself, which is cut out of the outline

void main() {
    gl_Position = projection * world * vec4(position + normal * width, 1.0);
    if (width == 0.0) gl_Position.z = -0.999 * gl_Position.w;
}
