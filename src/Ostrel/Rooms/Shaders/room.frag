const int FABRIC = 1, WOOD = 2, SATIN = 3, GLOSS = 4, METAL = 5, GLOW = 6;  // as in Finish.cs

// Share of the light that arrives: 16 taps on a spiral, turned differently at each pixel, give a soft edge.
float lit(sampler2D map, vec3 p, float soft) {
    float sum = 0.0, turn = hash(gl_FragCoord.xy) * 6.2832;
    for (int i = 0; i < 16; i++) {
        float a = float(i) * 2.39996 + turn, r = sqrt((float(i) + 0.5) / 16.0) * soft;
        sum += step(p.z - 0.003, texture(map, p.xy + r * vec2(cos(a), sin(a))).r);
    }
    return sum / 16.0;
}

void main() {
    vec3 n = normalize(nrm), v = normalize(eye - pos), base = patterned(n);
    if (finish == FABRIC) base *= 0.96 + 0.08 * noise(uv * 160.0);
    if (finish == WOOD) base *= 0.90 + 0.16 * noise(vec2(spot.x + spot.z, spot.y) * 9.0);
    float gloss = finish == WOOD ? 0.12 : finish == SATIN ? 0.10 : finish == GLOSS ? 0.45 : finish == METAL ? 0.90 : 0.0;
    float sheen = finish == FABRIC ? 0.28 : 0.10;

    // Sun from the open side (wrapped round the shape), light through the window, baked ambient light.
    float nl = dot(n, sunDir), wl = dot(n, windowDir);
    float sun = clamp((nl + 0.25) / 1.25, 0.0, 1.0) * mix(1.0, lit(sunMap, sunPos, 0.010), smoothstep(-0.05, 0.1, nl));
    float window = wl > 0.0 ? wl * lit(windowMap, windowPos, 0.004) : 0.0;
    vec3 c = base * (ambient * 0.74 + vec3(1.0, 0.91, 0.80) * sun * 0.62 + vec3(1.0, 0.84, 0.55) * window);

    c += gloss * pow(max(dot(n, normalize(v + sunDir)), 0.0), 48.0) * sun * vec3(1.0, 0.95, 0.85);
    c += sheen * pow(1.0 - max(dot(n, v), 0.0), 3.0) * ambient * (base * 0.6 + 0.25);   // soft rim
    if (finish == GLOW) c = base * (1.0 + 0.25 * dot(n, v));

    c = min(c, 0.7) + 0.3 * (1.0 - exp(-max(c - 0.7, 0.0) / 0.3));  // soft shoulder: pastels stay clean below 0.7
    colour = vec4(pow(c, vec3(1.0 / 2.2)), 1.0);
}
