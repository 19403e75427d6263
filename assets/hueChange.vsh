// Hands the tint on without its opacity, which "hueChange.fsh" is told apart.
attribute vec2 a_position;
attribute vec4 a_color;
attribute vec2 a_texCoord;
uniform mat4 u_projection;
varying vec3 v_tint;
varying vec2 v_texCoord;

void main() {
    gl_Position = u_projection * vec4(a_position, 0.0, 1.0);
    v_tint = a_color.rgb / max(a_color.a, 0.001);
    v_texCoord = a_texCoord;
}
