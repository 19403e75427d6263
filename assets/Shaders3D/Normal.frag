// A picture lit by a lamp, as if it had the relief that a second texture describes.
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform sampler2D u_normalMap;
uniform float u_kBump;  // how steep the relief is
uniform vec2 u_contentSize;
uniform vec4 u_lightPosInLocalSpace;
uniform vec3 u_diffuseL;

const float ambient = 0.2;

void main() {
    vec4 own = v_color * texture2D(u_texture, v_texCoord);
    vec3 facing = normalize((texture2D(u_normalMap, v_texCoord).xyz * 2.0 - 1.0) * vec3(u_kBump, u_kBump, 1.0));
    vec3 place = vec3(vec2(v_texCoord.x, 1.0 - v_texCoord.y) * u_contentSize, 0.0);
    float lit = max(dot(facing, normalize(u_lightPosInLocalSpace.xyz - place)), 0.0);
    gl_FragColor = vec4(own.rgb * min(ambient + u_diffuseL * lit, 1.0), own.a);
}
