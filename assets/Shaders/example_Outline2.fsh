// A picture with a line around its shape that fades towards the outside.
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform vec3 u_outlineColor;
uniform float u_radius;     // squared, as a share of the texture
uniform float u_threshold;  // the opacity from which a pixel belongs to the shape

void main() {
    vec4 own = texture2D(u_texture, v_texCoord);
    float around = 0.0;
    for (int turn = 0; turn < 8; ++turn) {
        float angle = radians(45.0) * float(turn);
        around += step(u_threshold, texture2D(u_texture, v_texCoord + vec2(cos(angle), sin(angle)) * sqrt(u_radius)).a);
    }
    gl_FragColor = v_color * (own + vec4(u_outlineColor, 1.0) * min(around / 4.0, 1.0) * (1.0 - own.a));
}
