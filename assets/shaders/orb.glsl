// A capsule of glowing liquid that stands as high as it is filled and sloshes.
between vec2 at;
between mediump vec4 tint, low, top;
flat between vec2 half_;
flat between vec4 motion;  // how full, tilt, swell, time
#ifdef VERTEX
in vec4 _Color, _TintColor, _EmissionColor, _Size;
in vec4 _FillAmount_WobbleX_WobbleZ_WobbleWaveAmplitudeX;
void main() {
    half_ = _Size.xy * 0.5;
    at = aPosition.xy * _Size.xy;
    tint = _Color;
    top = _TintColor;
    low = _EmissionColor;
    motion = vec4(_FillAmount_WobbleX_WobbleZ_WobbleWaveAmplitudeX.xyw, uTime);
    gl_Position = uViewProjection * vec4(ToWorld(aPosition), 1);
}
#else
void main() {
    float radius = min(half_.x, half_.y), side = at.x / radius;
    float rim = length(at - vec2(0, clamp(at.y, radius - half_.y, half_.y - radius))) - radius;
    float step = max(length(vec2(dFdx(at.x), dFdy(at.y))) * 0.7071, 1e-5);

    // The surface never quite leaves the ends, so that full looks full and empty is empty.
    float full = motion.x, calm = smoothstep(0.0, 0.1, full) * (1.0 - smoothstep(0.9, 1.0, full));
    float swell = sin(side * 3.0 + motion.w * 5.0) * (0.03 + motion.z * 3.0) + side * motion.y;
    float surface = (full * 2.0 - 1.0) * (half_.y + step) + swell * radius * calm;
    float under = surface - at.y;

    mediump vec3 color = mix(low.rgb, top.rgb, clamp(at.y / half_.y * 0.5 + 0.5, 0.0, 1.0));
    color = mix(color, vec3(1), 0.55 * (1.0 - smoothstep(0.0, radius * 0.22, under)) * calm);  // light on the surface
    mediump float sheen = (1.0 - smoothstep(0.0, 0.16, abs(side + 0.52))) * (1.0 - smoothstep(-radius * 0.5, 0.0, rim));
    color = mix(color, vec3(1), 0.35 * sheen);
    mediump float solid = clamp(0.5 - rim / step, 0.0, 1.0) * clamp(0.5 + under / step, 0.0, 1.0) * tint.a;
    pixel = vec4(color * tint.rgb * solid, solid);
}
#endif
