// A ball of vapour: white in the light, bluish below.
between vec3 normal;
#ifdef VERTEX
void main() {
    normal = TurnToWorld(aNormal);
    gl_Position = uViewProjection * vec4(ToWorld(aPosition), 1);
}
#else
uniform vec4 _TintColor;
void main() {
    mediump vec3 n = normalize(normal), toEye = -cross(uRight, uUp);
    mediump float light = dot(n, normalize(uUp * 0.9 - uRight * 0.45 + toEye * 0.35)) * 0.5 + 0.5;
    mediump vec3 color = mix(vec3(0.62, 0.77, 0.95), vec3(1.0), smoothstep(0.12, 0.95, light));
    mediump float rim = pow(1.0 - max(dot(n, toEye), 0.0), 2.0);
    pixel = vec4(min(color + 0.12 * rim, vec3(1)) * _TintColor.rgb, 1);
}
#endif
