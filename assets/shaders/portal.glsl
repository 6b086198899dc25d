// A whirl in a ring, seen from the side, with its light rising out of it. Of the two pictures of a portal one lies
// behind the balls and one, with PART 1, before them: the near half of the ring.
between vec2 at;
between mediump vec4 tint, glow;
flat between vec2 kind;  // grey, and whether it is the near half
#ifdef VERTEX
in vec4 _Color, _TintColor, _EmissionColor;
in vec2 _GrayScaleForce_Part;
void main() {
    at = (aUv - vec2(0.5, 0.3)) * vec2(2.0, 1.6);  // units; the ring lies at 0
    tint = _TintColor * _Color;
    glow = _EmissionColor;
    kind = _GrayScaleForce_Part;
    gl_Position = uViewProjection * vec4(ToWorld(aPosition), 1);
}
#else
void main() {
    const vec2 kRing = vec2(0.78, 0.25);
    vec2 p = at / kRing;
    float r = length(p), a = atan(p.y, p.x), soft = fwidth(r);
    float isGrey = kind.x, pace = mix(1.0, 0.15, isGrey);

    // The ring is a tube: light from above left.
    float across = (r - 0.93) / 0.16;
    float tube = clamp((1.0 - abs(across)) * 0.16 / soft + 0.5, 0.0, 1.0);
    float bulge = sqrt(max(0.0, 1.0 - across * across));
    float light = 0.62 + 0.38 * bulge + 0.35 * smoothstep(0.5, 1.0, sin(a * 1.0 + 2.4 - across * 0.6)) * bulge;
    mediump vec3 ring = mix(tint.rgb, vec3(1), 0.15) * light;
    if (kind.y > 0.5) {
        float near = 1.0 - smoothstep(-0.02, 0.02, at.y);
        mediump vec3 color = mix(ring, vec3(Grey(ring)) * 0.95, isGrey);
        pixel = vec4(color, 1) * tube * near;
        return;
    }

    // Within it arms of light wind inwards.
    float inside = clamp((0.93 - r) / soft + 0.5, 0.0, 1.0);
    float arms = 0.5 + 0.5 * sin(a * 3.0 + 5.0 * log(max(r, 0.02)) + uTime * 5.0 * pace);
    float fine = 0.5 + 0.5 * sin(a * 5.0 + 9.0 * log(max(r, 0.02)) + uTime * 7.0 * pace);
    mediump vec3 whirl = mix(tint.rgb * 0.62, mix(tint.rgb, glow.rgb, 0.8), arms * 0.75 + fine * 0.25 * r);
    whirl = mix(tint.rgb * 0.3, whirl, smoothstep(0.0, 0.5, r));

    // And rises above it.
    float width = 0.72 + at.y * 0.16, up = max(at.y, 0.0);
    float beam = (1.0 - smoothstep(0.55, 1.0, abs(at.x) / width)) * (1.0 - smoothstep(0.0, 0.95, up));
    beam *= step(0.0, at.y + 0.02);
    float streaks = 0.55 + 0.45 * sin(at.x * 13.0 + sin(uTime * 1.3) * 2.0) * sin(at.x * 7.0 - uTime * 2.0);
    beam *= (0.34 + 0.16 * streaks) * (1.0 - isGrey);

    mediump vec3 color = mix(whirl, ring, tube);
    color = mix(color, vec3(Grey(color)) * 0.95, isGrey);
    mediump float solid = max(inside, tube);
    beam = min(beam * 1.25, 1.0);
    pixel = vec4(mix(tint.rgb, glow.rgb, 0.55) * beam, beam) * (1.0 - solid) + vec4(color * solid, solid);
}
#endif
