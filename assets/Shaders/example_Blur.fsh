// A picture out of focus: each pixel is a mean of those around it, in which the nearer ones count more.
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform vec2 resolution;   // of the texture, in pixels
uniform float blurRadius;  // in pixels
uniform float sampleNum;   // along each side of the square

const int mostSamples = 16;

void main() {
    float count = clamp(floor(sampleNum), 1.0, float(mostSamples));
    vec4 sum = vec4(0.0);
    float weights = 0.0;
    for (int row = 0; row < mostSamples; ++row) {
        for (int column = 0; column < mostSamples; ++column) {
            if (float(row) >= count || float(column) >= count) break;
            vec2 way = (vec2(column, row) + 0.5) / count * 2.0 - 1.0;
            float weight = (1.0 - abs(way.x)) * (1.0 - abs(way.y));
            sum += weight * texture2D(u_texture, v_texCoord + way * blurRadius / resolution);
            weights += weight;
        }
    }
    gl_FragColor = v_color * sum / weights;
}
