// A rim of light around a ball, or around the picture that stands on the board. It is drawn behind them.
between vec2 at;  // 1 is the edge of the ball
flat between mediump vec4 tint;
flat between vec2 look;
#ifdef VERTEX
in vec4 _TintColor;
in vec2 _Number_EffectStrength;
const float kRoom = 1.3;
void main() {
    at = aPosition.xy * 2.0 * kRoom;
    tint = _TintColor;
    look = _Number_EffectStrength;
    gl_Position = uViewProjection * vec4(ToWorld(vec3(aPosition.xy * kRoom, aPosition.z)), 1);
}
#else
uniform sampler2D _MainTex;

// How much of the picture is near.
mediump float Near(vec2 uv, float reach) {
    mediump float most = 0.0;
    for (int i = 0; i < 12; ++i) {
        float angle = float(i) * 0.5235988;
        vec2 p = uv + reach * vec2(cos(angle), sin(angle));
        if (clamp(p, 0.0, 1.0) == p) most = max(most, textureLod(_MainTex, p, 1.0).a);
    }
    return most;
}

void main() {
    mediump float rim, glow;
    if (look.x > 0.5) {
        float far = length(at);
        rim = 1.0 - smoothstep(1.06, 1.1, far);
        glow = 1.0 - smoothstep(1.0, 1.28, far);
    } else {
        vec2 uv = at * 0.5 + 0.5;
        rim = Near(uv, 0.035);
        glow = (rim + Near(uv, 0.07) + Near(uv, 0.1)) / 3.0;
    }
    mediump float alpha = tint.a * look.y * max(rim, 0.6 * glow * glow);
    pixel = vec4(tint.rgb * alpha, alpha);
}
#endif
