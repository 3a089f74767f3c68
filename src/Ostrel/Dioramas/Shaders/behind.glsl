#version 330
uniform sampler2D behind;       // the distances of the picture behind this layer
uniform vec2 corner, size;      // of this layer in that picture, and the size of that

float getDistanceBehind() {
    vec2 place = gl_FragCoord.xy + corner;
    bool isInside = place.x >= 0.0 && place.y >= 0.0 && place.x < size.x && place.y < size.y;
    return isInside ? texelFetch(behind, ivec2(place), 0).r : 1.0;
}
