/*
 * Draws numbers from a fixed table and scales them to the range asked for. The functions without a
 * key share one counter, so each such call moves the sequence on for all the others, and the order
 * of calls decides who gets which number. The functions with a key pick their entry directly and
 * leave the counter alone. getAngle stands apart and uses no chance.
 */
#include "game/base/CCMathUtils.h"

#include <array>
#include <cmath>
#include <numbers>

namespace CCMathUtils {

namespace {

// The entries lie between 0.001124 and 0.998935, so a share is never 0 or 1. Changing or
// reordering them changes what the game draws.
constexpr std::array<float, 200> table = {
    0.264345f, 0.850785f, 0.138896f, 0.427164f, 0.353874f, 0.562798f, 0.949151f, 0.385279f, 0.971959f, 0.105122f, 0.488298f,
    0.185014f, 0.641729f, 0.117355f, 0.529681f, 0.474601f, 0.795996f, 0.140295f, 0.863264f, 0.405170f, 0.529359f, 0.846257f,
    0.575123f, 0.822270f, 0.545175f, 0.130217f, 0.271591f, 0.534788f, 0.785367f, 0.838839f, 0.761548f, 0.076328f, 0.402466f,
    0.430963f, 0.477353f, 0.389014f, 0.583688f, 0.112230f, 0.052069f, 0.467649f, 0.528883f, 0.561653f, 0.789637f, 0.743504f,
    0.032187f, 0.132996f, 0.131995f, 0.715956f, 0.491496f, 0.084354f, 0.223830f, 0.935818f, 0.906431f, 0.139798f, 0.895601f,
    0.766869f, 0.986175f, 0.436443f, 0.830748f, 0.316949f, 0.495567f, 0.345937f, 0.590002f, 0.264167f, 0.179796f, 0.257812f,
    0.034726f, 0.441351f, 0.994562f, 0.170479f, 0.621560f, 0.076500f, 0.692124f, 0.274711f, 0.530213f, 0.114071f, 0.558314f,
    0.558661f, 0.283125f, 0.511236f, 0.207935f, 0.209752f, 0.518673f, 0.233170f, 0.178199f, 0.832771f, 0.012697f, 0.711411f,
    0.242053f, 0.062351f, 0.571839f, 0.685454f, 0.409038f, 0.258881f, 0.911772f, 0.051709f, 0.431291f, 0.182481f, 0.493045f,
    0.933968f, 0.649284f, 0.075148f, 0.849343f, 0.423801f, 0.440948f, 0.729924f, 0.935988f, 0.787397f, 0.385471f, 0.028078f,
    0.131183f, 0.027372f, 0.015107f, 0.832989f, 0.644225f, 0.425639f, 0.001124f, 0.824165f, 0.727190f, 0.970451f, 0.697547f,
    0.736101f, 0.812462f, 0.306884f, 0.344928f, 0.448988f, 0.294466f, 0.877056f, 0.001316f, 0.337812f, 0.242614f, 0.013894f,
    0.564411f, 0.476599f, 0.308638f, 0.224805f, 0.611173f, 0.043953f, 0.003238f, 0.918304f, 0.882580f, 0.656246f, 0.081995f,
    0.909319f, 0.126774f, 0.788788f, 0.014662f, 0.575688f, 0.643393f, 0.408566f, 0.602567f, 0.182205f, 0.182716f, 0.536073f,
    0.682113f, 0.531269f, 0.171764f, 0.174131f, 0.791610f, 0.041313f, 0.196526f, 0.081564f, 0.712941f, 0.436533f, 0.413804f,
    0.656445f, 0.752703f, 0.772777f, 0.848099f, 0.725686f, 0.369509f, 0.116668f, 0.389469f, 0.088921f, 0.927517f, 0.623312f,
    0.347767f, 0.475652f, 0.786063f, 0.015626f, 0.558797f, 0.477959f, 0.818179f, 0.165307f, 0.523198f, 0.183743f, 0.998935f,
    0.266324f, 0.199812f, 0.661269f, 0.074179f, 0.264093f, 0.052741f, 0.708225f, 0.694693f, 0.988127f, 0.398381f, 0.880756f,
    0.653624f, 0.519525f,
};

// The counter moves before it is used: the first draw of a run is table[1], 0.850785, and table[0]
// comes with the 200th.
float drawn() {
    static size_t counter = 0;
    counter = (counter + 1) % table.size();
    return table[counter];
}

// Keys 5, -5 and 205 all lead to table[5].
float drawn(int key) { return table[size_t(std::abs(key)) % table.size()]; }

// The added 1 gives the upper bound a share as wide as the others: from 1 to 6, 0.850785 gives
// 6.10 and so 6. Rounding down with floor keeps this even below zero, where a plain cast would
// round towards zero. The cap catches float rounding with large bounds.
int wholeNumber(int from, int to, float share) {
    int number = int(std::floor(from + (to - from + 1.f) * share));
    return std::min(number, to);
}

}  // namespace

float getRandom(float from, float to) { return from + (to - from) * drawn(); }

int getRandomInt(int from, int to) { return wholeNumber(from, to, drawn()); }

float getRandomWithKey(float from, float to, int key) { return from + (to - from) * drawn(key); }

int getRandomIntWithKey(int from, int to, int key) { return wholeNumber(from, to, drawn(key)); }

int getRandomPlusOrMinus() { return drawn() >= 0.5f ? 1 : -1; }

// The result lies between -180 and 180, negative for downward directions: from (1, 1) to (0, 0) it
// is -135.
float getAngle(engine::Vec2 from, engine::Vec2 to) {
    return std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi_v<float>;
}

}  // namespace CCMathUtils
