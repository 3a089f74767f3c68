const int FABRIC = 1, WOOD = 2, SATIN = 3, GLOSS = 4, METAL = 5, GLOW = 6;  // as in Finish.cs

// Looks at the map in 16 places on a spiral. Mostly the first six, from all over it, agree already.
float lit(sampler2D map, vec3 p, vec2 way) {
    const mat2 turn = mat2(-0.460907, -0.887448, 0.887448, -0.460907);   // seven times the golden angle
    float sum = 0.0, place = 15.0;
    for (int i = 0; i < 6; i++) {
        sum += step(p.z - 0.003, textureLod(map, p.xy + sqrt(place + 0.5) * way, 0.0).r);
        place = mod(place + 7.0, 16.0);
        way = turn * way;
    }
    float left = sum == 0.0 || sum == 6.0 ? 0.0 : 10.0;
    sum = left > 0.0 ? sum : sum * 2.66667;
    while (left > 0.0) {
        sum += step(p.z - 0.003, textureLod(map, p.xy + sqrt(place + 0.5) * way, 0.0).r);
        place = mod(place + 7.0, 16.0);
        way = turn * way;
        left -= 1.0;
    }
    return sum / 16.0;
}

void main() {
    vec3 n = normalize(nrm), v = normalize(eye - pos), base = patterned(n);

    // The grain of cloth and wood.
    float grain = noise(finish == FABRIC ? uv * 160.0 : vec2(pos.x + pos.z, pos.y) * 9.0);
    base *= finish == FABRIC ? 0.96 + 0.08 * grain : finish == WOOD ? 0.90 + 0.16 * grain : 1.0;
    float gloss = finish == WOOD ? 0.12 : finish == SATIN ? 0.10 : finish == GLOSS ? 0.45 : finish == METAL ? 0.90 : 0.0;
    float sheen = finish == FABRIC ? 0.28 : 0.10;

    // Shadows are soft because the spiral is turned at each pixel; four neighbours fill each other's gaps.
    vec2 pixel = floor(gl_FragCoord.xy), block = floor(pixel * 0.5), at = pixel - block * 2.0;
    float turn = fract(52.98292 * fract(dot(block, vec2(0.06711056, 0.00583715)))) * 6.2832 + (at.x + abs(at.x - at.y) * 2.0) * 1.5708;
    vec2 way = vec2(cos(turn), sin(turn)) * 0.25;

    // Sun from the open side (wrapped round the shape), light through the window, baked ambient light.
    float nl = dot(n, sunDir), wl = dot(n, windowDir);
    float sun = clamp((nl + 0.25) / 1.25, 0.0, 1.0) * mix(1.0, lit(sunMap, sunPos, way * 0.010), smoothstep(-0.05, 0.1, nl));
    float window = max(wl, 0.0) * lit(windowMap, windowPos, way * 0.004);
    vec3 c = base * (ambient * 0.74 + vec3(1.0, 0.91, 0.80) * sun * 0.62 + vec3(0.95, 0.52, 0.18) * window);

    float shine = max(dot(n, normalize(v + sunDir)), 0.0), rim = 1.0 - max(dot(n, v), 0.0);
    shine *= shine;
    shine *= shine;
    shine *= shine;
    shine *= shine;
    c += gloss * shine * shine * shine * sun * vec3(1.0, 0.95, 0.85);
    c += sheen * rim * rim * rim * ambient * (base * 0.6 + 0.25);
    if (finish == GLOW) c = base * (1.0 + 0.25 * dot(n, v));

    c = min(c, 0.7) + 0.3 * (1.0 - exp(-max(c - 0.7, 0.0) / 0.3));  // soft shoulder: pastels stay clean below 0.7
    colour = vec4(pow(c, vec3(1.0 / 2.2)), 1.0);
}
