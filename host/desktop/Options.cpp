/*
 * Turns the command line into an Options value, or into nothing after a line on the error output.
 * getopt_long splits the arguments and maps each long name to a letter; readOption checks and
 * stores the value for that letter, and a false from it ends the reading at once. Last, a headless
 * run without a set length gets one that leaves room for its gestures and the log-in.
 */
#include "host/desktop/Options.h"

#include <cstdio>
#include <getopt.h>

const char* const optionsHelp =
    "Plays the game in a window.\n"
    "\n"
    "  --size WxH               the window's size in pixels, 16 to 8192 each way; 640x1136 unless given\n"
    "  --player NAME            goes right into the game as a player of the practice server: rowena or newcomer\n"
    "  --data DIR               where the game keeps its players, settings, downloads and log.txt\n"
    "  --frames N               ends after N frames, sixty of which are a second\n"
    "  --tap X,Y@FRAME          touches a point of the screen; may be given often\n"
    "  --drag X,Y-X2,Y2@FRAME   draws a finger over the screen for ten frames\n"
    "  --screenshot FILE.png    saves what is seen at the end\n"
    "  --headless               needs no display and runs as fast as it can\n"
    "  --help                   shows this\n"
    "\n"
    "Points are in the design's units: the screen is 640 wide, and 0,0 is its lower left corner.\n"
    "A run with --headless, --frames, --tap or --drag is the same each time, frame by frame,\n"
    "and begins afresh unless --data is given.\n"
    "\n";

const char* const keysHelp =
    "The mouse is a finger, and its wheel zooms and scrolls. Escape is the back key, F5 shakes the phone.\n"
    "Return does what the button beside the text does; Shift+Return begins a new line.\n"
    "Control+A, C, X and V select all, copy, cut and paste.\n";

namespace {

/// Whether the text is just what the format describes, with nothing behind it.
template <class... Numbers>
bool reads(const char* text, const std::string& format, Numbers*... numbers) {
    // %n stores how many characters were read and isn't counted among the numbers. "640x1136"
    // gives 8, where the text ends; "640x1136px" gives 8 too, but a 'p' follows, so it is refused.
    // When the reading stops early, too few numbers are counted.
    int length = 0;
    return std::sscanf(text, (format + "%n").c_str(), numbers..., &length) == int(sizeof...(numbers)) && length > 0 &&
           text[length] == '\0';
}

bool isSide(int pixels) { return pixels >= 16 && pixels <= 8192; }

bool readOption(int option, const char* text, Options& options) {
    Gesture gesture;
    // These names refer to the gesture's own members, so reading into them fills it.
    auto& [from, to, frame, length] = gesture;
    switch (option) {
        case 's': return reads(text, "%dx%d", &options.width, &options.height) && isSide(options.width) && isSide(options.height);
        // An empty value is refused, here and for the other texts, since emptiness means elsewhere
        // that the option wasn't given.
        case 'd': return !(options.data = text).empty();
        case 'n': return !(options.player = text).empty();
        case 'f': return reads(text, "%d", &options.frames) && options.frames > 0;
        case 'p': return !(options.screenshot = text).empty();
        case 't':
            if (!reads(text, "%f,%f@%d", &from.x, &from.y, &frame) || frame < 0) return false;
            // A tap stays in place and keeps the length of 1, so it is lifted one frame after it
            // lands.
            to = from;
            options.gestures.push_back(gesture);
            return true;
        case 'g':
            if (!reads(text, "%f,%f-%f,%f@%d", &from.x, &from.y, &to.x, &to.y, &frame) || frame < 0) return false;
            length = 10;
            options.gestures.push_back(gesture);
            return true;
        // The assignment also yields the true that stands for success.
        case 'l': return options.headless = true;
        case 'h': return options.help = true;
        default: return false;
    }
}

}  // namespace

std::optional<Options> readOptions(int count, char** arguments) {
    static const option known[] = {
        {"size", required_argument, nullptr, 's'},   {"data", required_argument, nullptr, 'd'},
        {"frames", required_argument, nullptr, 'f'}, {"screenshot", required_argument, nullptr, 'p'},
        {"tap", required_argument, nullptr, 't'},    {"drag", required_argument, nullptr, 'g'},
        {"player", required_argument, nullptr, 'n'}, {"headless", no_argument, nullptr, 'l'},
        {"help", no_argument, nullptr, 'h'},         {},
    };
    Options options;
    optind = 0;  // starts anew, also after an earlier call
    int option = 0, index = 0;
    while ((option = getopt_long(count, arguments, "", known, &index)) != -1) {
        if (readOption(option, optarg, options)) continue;
        // For '?' getopt_long has already printed a message of its own.
        if (option != '?') std::fprintf(stderr, "--%s can't be \"%s\"\n", known[index].name, optarg);
        return std::nullopt;
    }
    // getopt_long moves words that belong to no option to the end, where optind then points.
    if (optind < count) {
        std::fprintf(stderr, "\"%s\" is no option\n", arguments[optind]);
        return std::nullopt;
    }
    // Without a window nobody could end the run: it lasts for a second after the last touch, and until a player is in his city.
    if (options.headless && options.frames == 0) {
        // A tap at frame 300 is over at 301, so the run has 361 frames; with a player and no
        // gestures it has 240 + 60 = 300.
        constexpr int framesOfLogIn = 240;
        int last = options.player.empty() ? 0 : framesOfLogIn;
        for (auto& gesture : options.gestures) last = std::max(last, gesture.frame + gesture.length);
        options.frames = last + 60;
    }
    return options;
}
