// A picture whose colours are turned about the grey axis.
precision mediump float;
varying vec3 v_tint;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform mat3 u_hue;  // with the opacity multiplied in
uniform float u_alpha;

void main() {
    vec4 own = texture2D(u_texture, v_texCoord);
    float alpha = own.a * u_alpha;
    gl_FragColor = vec4(clamp(u_hue * own.rgb, 0.0, alpha) * v_tint, alpha);
}
