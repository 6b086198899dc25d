// A picture softened by _BlurValue: 0 is sharp, 1 is soft as behind a pop-up.
between vec2 uv;
#ifdef VERTEX
void main() {
    uv = aUv;
    gl_Position = uViewProjection * vec4(ToWorld(aPosition), 1);
}
#else
uniform sampler2D _MainTex;
uniform float _BlurValue;
uniform vec4 _TexelSize;
void main() {
    // Rings of a golden spiral: even all round, with few points.
    vec2 reach = _BlurValue * 0.022 * vec2(_TexelSize.w / _TexelSize.z, 1);
    mediump vec4 sum = texture(_MainTex, uv);
    mediump float weights = 1.0;
    for (int i = 1; i <= 32; ++i) {
        float share = sqrt(float(i) / 32.0), turn = float(i) * 2.39996;
        mediump float weight = exp(-2.0 * share * share);
        sum += texture(_MainTex, uv + vec2(cos(turn), sin(turn)) * share * reach) * weight;
        weights += weight;
    }
    pixel = sum / weights;
}
#endif
