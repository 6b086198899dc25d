// The island on which the city grows, and the sea around it: a meadow with its flowers, a beach, and small waves.
between vec2 ground;
#ifdef VERTEX
void main() {
    vec3 place = ToWorld(aPosition);
    ground = place.xz;
    gl_Position = uViewProjection * vec4(place, 1);
}
#else
uniform vec4 _TintColor;      // of the meadow
uniform vec4 _FlowerColor;
uniform vec2 _Shore;          // how far the island reaches, and how round its corners are

float Random(vec2 p) { return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453); }

float Noise(vec2 p) {
    vec2 cell = floor(p), at = fract(p);
    at = at * at * (3.0 - 2.0 * at);
    return mix(mix(Random(cell), Random(cell + vec2(1, 0)), at.x),
               mix(Random(cell + vec2(0, 1)), Random(cell + vec2(1, 1)), at.x), at.y);
}

float Seaward(vec2 p) {
    vec2 corner = abs(p) - (_Shore.x - _Shore.y);
    float away = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - _Shore.y;
    return away + 0.55 * sin(p.x * 0.31 + 1.3 * sin(p.y * 0.17)) + 0.45 * sin(p.y * 0.37 + 1.1 * sin(p.x * 0.23));
}

mediump vec3 Meadow(vec2 p, float grain) {
    vec2 cell = floor(p * 0.5);
    float board = mod(cell.x + cell.y, 2.0);
    mediump vec3 color = _TintColor.rgb * (0.985 + 0.03 * board);
    color *= 0.95 + 0.09 * Noise(p * 0.23) + 0.04 * Noise(p * 1.1 + 7.0);

    // Tufts and flowers, some to a cell, while they are large enough to be seen.
    float close = 1.0 - smoothstep(0.02, 0.05, grain);
    vec2 spot = floor(p * 1.25), from = (fract(p * 1.25) - 0.5) / 1.25;
    from -= (vec2(Random(spot + 3.1), Random(spot + 9.7)) - 0.5) * 0.5;
    float kind = Random(spot + 0.5);
    if (kind < 0.30) {
        vec2 blade = vec2((from.x + from.y) * 0.7071, (from.y - from.x) * 0.7071);  // as the camera sees it
        float leaves = abs(abs(blade.x) - 0.045 - blade.y * 0.35) - 0.016;
        float tuft = (1.0 - smoothstep(0.0, 0.012 + grain, leaves)) * step(-0.02, blade.y) * step(blade.y, 0.11);
        color = mix(color, color * vec3(0.80, 0.90, 0.78), tuft * close);
    } else if (kind > 0.90) {
        float petals = length(from) - 0.035 - 0.012 * cos(5.0 * atan(from.y, from.x));
        mediump vec3 flower = kind > 0.95 ? vec3(1.0, 0.97, 0.92) : _FlowerColor.rgb;
        color = mix(color, flower, (1.0 - smoothstep(0.0, 0.01 + grain, petals)) * close);
        color = mix(color, vec3(1.0, 0.80, 0.25), (1.0 - smoothstep(0.012, 0.02 + grain, length(from))) * close);
    }
    return color;
}

mediump vec3 Sea(vec2 p, float seaward) {
    mediump vec3 color = mix(vec3(0.45, 0.87, 0.87), vec3(0.20, 0.66, 0.88), smoothstep(0.0, 9.0, seaward));
    float swell = Noise(p * vec2(0.55) + uTime * vec2(0.12, 0.07)) - Noise(p * vec2(0.6) - uTime * vec2(0.09, 0.11));
    color += 0.05 * smoothstep(0.10, 0.16, abs(swell)) * -1.0 + 0.045;
    // Two lines of foam come in, one after the other, and dry up on the sand.
    for (float wave = 0.0; wave < 2.0; ++wave) {
        float come = fract(uTime * 0.11 + wave * 0.5);
        float line = abs(seaward - 2.2 * (1.0 - come) + 0.25 * Noise(p * 1.3 + wave * 5.0));
        color = mix(color, vec3(1), (1.0 - smoothstep(0.05, 0.13, line)) * sin(come * 3.1416) * 0.85);
    }
    return color;
}

void main() {
    float seaward = Seaward(ground), grain = fwidth(ground.x) + fwidth(ground.y);
    mediump vec3 color;
    if (seaward < -2.2) {
        color = Meadow(ground, grain);
        color *= 1.0 - 0.12 * smoothstep(-2.9, -2.2, seaward);
    } else if (seaward < 0.0) {
        color = mix(vec3(0.985, 0.905, 0.70), vec3(0.90, 0.79, 0.57), smoothstep(-0.7, -0.1, seaward));
        color *= 0.98 + 0.04 * Noise(ground * 3.0);
        color = mix(vec3(0.80, 0.74, 0.50), color, smoothstep(-2.2, -1.95, seaward));  // in the shade of the turf
    } else {
        color = Sea(ground, seaward);
    }
    pixel = vec4(color + Grain(), 1);
}
#endif
