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
    vec3 n = normalize(normal);
    float light = smoothstep(-0.75, 0.65, dot(n, normalize(vec3(-0.2, 0.9, -0.25))));
    pixel = vec4(mix(vec3(0.72, 0.83, 0.97), vec3(1.0, 1.0, 0.995), light) * _TintColor.rgb, 1);
}
#endif
