// What all surfaces share. Places need the full precision; colours do with half of it, which many phones compute much
// faster.
precision mediump sampler2D;
precision mediump sampler2DArray;

const mediump vec3 kSun = vec3(-0.42, 0.74, -0.52);  // the way to it
const mediump vec3 kShade = vec3(0.2, 0.13, 0.08);   // on the board behind whatever stands there

mediump float Grey(mediump vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }

// Colour ramps show steps on a phone; less than one step of noise hides them.
mediump float Grain() {
    return (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0;
}

// Towards white, and grey above a height of the world, as boards do when they are lost. Of colours that are
// premultiplied by how solid they are.
mediump vec3 Faded(mediump vec3 color, mediump float solid, mediump float white, float isGrey, float greyAbove,
                   float grey, float height) {
    mediump float all = max(grey, isGrey * smoothstep(greyAbove - 1.1, greyAbove - 0.2, height));
    color = mix(color, vec3(Grey(color)) * 0.9, clamp(all, 0.0, 1.0));
    return mix(color, vec3(solid), clamp(white, 0.0, 1.0));
}
mediump vec3 Faded(mediump vec3 color, mediump float white, float isGrey, float greyAbove, float grey, float height) {
    return Faded(color, 1.0, white, isGrey, greyAbove, grey, height);
}
