in vec3 pos, nrm, ambient, sunPos, windowPos;
in vec2 uv;
flat in vec3 first, second;
flat in int finish;
uniform vec3 eye, sunDir, windowDir;    // directions point towards the light
uniform sampler2D sunMap, windowMap;    // distances, drawn once per change of the room
out vec4 colour;

