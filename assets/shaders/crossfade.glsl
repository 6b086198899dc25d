// One picture turning into another: _LerpValue 0 shows the first, 1 the second.
between vec2 uv;
between mediump vec4 tint;
#ifdef VERTEX
in vec4 _Color;
void main() {
    uv = aUv;
    tint = _Color;
    gl_Position = uViewProjection * vec4(ToWorld(aPosition), 1);
}
#else
uniform sampler2D _FirstTex, _SecondTex;
uniform float _LerpValue;
void main() {
    pixel = mix(texture(_FirstTex, uv), texture(_SecondTex, uv), _LerpValue) * vec4(tint.rgb * tint.a, tint.a);
}
#endif
