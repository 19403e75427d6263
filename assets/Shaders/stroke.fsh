// A picture with an outline around what is not transparent.
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform float outlineSize;
uniform vec3 outlineColor;
uniform vec2 textureSize;
uniform vec3 foregroundColor;

void main() {
    vec4 own = texture2D(u_texture, v_texCoord);
    float around = 0.0;
    for (int turn = 0; turn < 12; ++turn) {
        float angle = radians(30.0) * float(turn);
        around = max(around, texture2D(u_texture, v_texCoord + vec2(cos(angle), sin(angle)) * outlineSize / textureSize).a);
    }
    gl_FragColor = v_color * (vec4(own.rgb * foregroundColor, own.a) + vec4(outlineColor, 1.0) * around * (1.0 - own.a));
}
