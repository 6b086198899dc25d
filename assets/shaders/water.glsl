// A pool with all that is in it seen through: waves and foam on top, darker and denser with the depth.
between vec2 at;
between mediump vec4 shallow, deep;
flat between vec4 waves;  // how full, foam, height and number of the waves
flat between vec2 size;
flat between float passed;
#ifdef VERTEX
in vec4 _Color, _TintColor, _EmissionColor;
in vec4 _FillAmount_FoamWidth_WobbleWaveAmplitudeX_WobbleWaveFrequency;
in float _WobbleWavesPassed;
void main() {
    size = vec2(length(vec3(aPlaceX.x, aPlaceY.x, aPlaceZ.x)), length(vec3(aPlaceX.y, aPlaceY.y, aPlaceZ.y)));
    at = aUv * size;
    shallow = _TintColor * _Color;
    deep = _EmissionColor * _Color;
    waves = _FillAmount_FoamWidth_WobbleWaveAmplitudeX_WobbleWaveFrequency;
    passed = _WobbleWavesPassed;
    gl_Position = uViewProjection * vec4(ToWorld(aPosition), 1);
}
#else
float Wave(float x, float pace) {
    return sin(x * waves.w + passed * pace) + 0.5 * sin(x * waves.w * 1.7 - passed * pace * 1.3 + 1.0);
}

void main() {
    float step = max(length(vec2(dFdx(at.y), dFdy(at.y))), 1e-5);
    float top = waves.x * size.y - waves.z;  // a full pool has room for its waves
    float front = top + waves.z * Wave(at.x, 1.0) * 0.7, back = top + waves.z * (0.6 + Wave(at.x + 1.3, -0.8) * 0.7);
    float under = front - at.y;
    float inFront = clamp(under / step + 0.5, 0.0, 1.0), inBack = clamp((back - at.y) / step + 0.5, 0.0, 1.0);

    mediump float depth = clamp(under / 4.0, 0.0, 1.0);
    mediump vec3 color = mix(shallow.rgb, deep.rgb, depth);
    // Light that dances through it.
    float light = sin(at.x * 2.3 + at.y * 1.1 + passed * 0.7) * sin(at.x * 1.1 - at.y * 2.1 - passed * 0.5);
    color += 0.07 * smoothstep(0.55, 1.0, light) * (1.0 - depth);
    mediump float solid = mix(shallow.a, deep.a, depth);
    // Foam, and a bright line where the surface ends.
    mediump float foam = 1.0 - smoothstep(waves.y * 0.55, waves.y, under);
    mediump float edge = (1.0 - smoothstep(waves.y, waves.y * 2.2, under)) * 0.35;
    color = mix(color, vec3(1), max(foam * 0.92, edge));
    solid = max(solid, max(foam * 0.95, edge));

    mediump vec4 body = vec4(color * solid, solid) * inFront;
    mediump vec4 behind = vec4(mix(shallow.rgb, vec3(1), 0.45) * 0.5, 0.5) * inBack;
    pixel = body + behind * (1.0 - inFront);
}
#endif
