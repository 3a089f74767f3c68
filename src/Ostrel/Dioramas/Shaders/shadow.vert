#version 330
layout(location = 0) in vec3 position;
layout(location = 4) in vec4 ink;
uniform mat4 projection, world;

void main() {
    bool glows = int(ink.a * 255.0 + 0.5) == 6;     // as in Finish.cs
    gl_Position = glows ? vec4(2.0, 2.0, 2.0, 1.0) : projection * world * vec4(position, 1.0);
}
