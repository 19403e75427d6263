/*
 * Paints the frames of the art lists with cairo. Painter::paint looks up the element's name: a
 * surface is drawn by its function in the frame's own pixels, whereas a shape is scaled from a
 * square of 100 units into the middle of the frame. paintShape settles a shape's two colours,
 * paintParts walks its parts and their nested groups, and paintPart draws a single one; "use"
 * leads back to paintShape. The helpers share cairo's current path and source, so it matters which
 * calls use up the path and which keep it.
 */
#include "assets/packer/Painter.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace packer {

namespace {

constexpr double box = 100;  // shapes are described in a square of this size
constexpr double fullTurn = 2 * std::numbers::pi;
constexpr Colour white{1, 1, 1};
constexpr Colour ink{0.13, 0.09, 0.07};

Colour lighter(Colour colour, double amount) { return colour.towards(white, amount); }
Colour darker(Colour colour, double amount) { return colour.towards(ink, amount); }

void use(cairo_t* canvas, Colour colour) { cairo_set_source_rgba(canvas, colour.red, colour.green, colour.blue, colour.alpha); }

/// Fills the current path with colours from top to bottom, and keeps it.
void fillFromTop(cairo_t* canvas, Colour top, Colour bottom) {
    double left, up, right, down;
    // The extents make the colours span just this path, wherever it lies. They are in the canvas's
    // current units, so in a turned part the gradient turns along.
    cairo_path_extents(canvas, &left, &up, &right, &down);
    auto* pattern = cairo_pattern_create_linear(0, up, 0, down);
    cairo_pattern_add_color_stop_rgba(pattern, 0, top.red, top.green, top.blue, top.alpha);
    cairo_pattern_add_color_stop_rgba(pattern, 1, bottom.red, bottom.green, bottom.blue, bottom.alpha);
    cairo_set_source(canvas, pattern);
    // The canvas holds its own reference to the pattern, so only ours is given up here.
    cairo_pattern_destroy(pattern);
    cairo_fill_preserve(canvas);
}

// Uses up the current path: whoever needs it again must copy it first. The width counts in the
// units of the canvas at this moment, so it grows with the scale.
void stroke(cairo_t* canvas, Colour colour, double width) {
    use(canvas, colour);
    cairo_set_line_width(canvas, width);
    cairo_stroke(canvas);
}

void roundedBox(cairo_t* canvas, double x, double y, double width, double height, double radius) {
    // Arcs wider than half a side would overlap. A box of 10 by 40 with radius 12 gets 5, and thus
    // round ends; callers may pass too large a radius to get just that.
    radius = std::min({radius, width / 2, height / 2});
    // Without this, cairo would draw a line from the previous point to the first arc. The four
    // arcs run clockwise from the upper right corner, and cairo joins them with the straight
    // sides.
    cairo_new_sub_path(canvas);
    cairo_arc(canvas, x + width - radius, y + radius, radius, -fullTurn / 4, 0);
    cairo_arc(canvas, x + width - radius, y + height - radius, radius, 0, fullTurn / 4);
    cairo_arc(canvas, x + radius, y + height - radius, radius, fullTurn / 4, fullTurn / 2);
    cairo_arc(canvas, x + radius, y + radius, radius, fullTurn / 2, fullTurn * 3 / 4);
    cairo_close_path(canvas);
}

void star(cairo_t* canvas, double x, double y, double radius, int points, double inner) {
    for (int i = 0; i < points * 2; ++i) {
        // Even corners lie on the outer radius, odd ones on the inner. A quarter turn is taken off
        // so that the first points straight up, as y grows downwards. Five points make ten
        // corners, 36 degrees apart.
        double angle = fullTurn * (i / (points * 2.0) - 0.25), length = i % 2 ? radius * inner : radius;
        cairo_line_to(canvas, x + length * std::cos(angle), y + length * std::sin(angle));
    }
    cairo_close_path(canvas);
}

/// The path that a text describes: "M x y", "L x y", "Q" with one and "C" with two points that bend, "Z" to close.
void path(cairo_t* canvas, const std::string& description) {
    std::istringstream text(description);
    char command = 0;
    auto next = [&text, &description] {
        double value;
        if (!(text >> value)) throw std::runtime_error("a number is missing in the path \"" + description + "\"");
        return value;
    };
    // Skipping the white space first lets blanks at the end finish the loop instead of failing as
    // a missing number.
    while (text >> std::ws && !text.eof()) {
        if (std::isalpha(text.peek())) text >> command;
        if (command == 'Z') {
            cairo_close_path(canvas);
            // After closing, a new letter is needed: numbers that follow directly end in the error
            // for unknown commands.
            command = 0;
            continue;
        }
        double x = 0, y = 0;
        // Where the pen stands now; "Q" needs it as the start of its curve.
        cairo_get_current_point(canvas, &x, &y);
        double a[6];
        int count = command == 'C' ? 6 : command == 'Q' ? 4 : 2;
        for (int i = 0; i < count; ++i) a[i] = next();
        switch (command) {
            case 'M': cairo_move_to(canvas, a[0], a[1]); break;
            case 'L': cairo_line_to(canvas, a[0], a[1]); break;
            case 'C': cairo_curve_to(canvas, a[0], a[1], a[2], a[3], a[4], a[5]); break;
            case 'Q':
                // Cairo knows only curves with two bending points. The same curve results if each
                // lies two thirds of the way from an end to the single one: from 0 0, "Q 30 60 60
                // 0" gets 20 40 and 40 40.
                cairo_curve_to(canvas, x + (a[0] - x) * 2 / 3, y + (a[1] - y) * 2 / 3, a[2] + (a[0] - a[2]) * 2 / 3,
                               a[3] + (a[1] - a[3]) * 2 / 3, a[2], a[3]);
                break;
            default: throw std::runtime_error("the path \"" + description + "\" has an unknown command");
        }
    }
}

/// Centred text with a dark rim, made smaller where it would not fit.
void write(cairo_t* canvas, const std::string& text, double x, double y, double size, double widest, Colour colour) {
    cairo_select_font_face(canvas, "DejaVu Sans", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
    cairo_text_extents_t extents;
    cairo_set_font_size(canvas, size);
    cairo_text_extents(canvas, text.c_str(), &extents);
    if (extents.width > widest) {
        // Text 120 wide with room for 84 shrinks to 0.7 of its size. It is measured again because
        // the bearings used below change with the size.
        size *= widest / extents.width;
        cairo_set_font_size(canvas, size);
        cairo_text_extents(canvas, text.c_str(), &extents);
    }
    // The bearings lead from the pen's place to the edge of the ink, so it is the visible letters
    // that get centred. For y 50, a bearing of -20 and a height of 20, the baseline is at 60 and
    // the ink reaches from 40 to 60.
    cairo_move_to(canvas, x - extents.x_bearing - extents.width / 2, y - extents.y_bearing - extents.height / 2);
    cairo_text_path(canvas, text.c_str());
    // The stroke uses up the path, so a copy brings it back for the fill. The letters go over the
    // rim and hide its inner half: at size 40 the rim is 7.2 wide, of which 3.6 show.
    cairo_path_t* letters = cairo_copy_path(canvas);
    stroke(canvas, darker(colour, 0.8), size * 0.18);
    cairo_append_path(canvas, letters);
    cairo_path_destroy(letters);
    use(canvas, colour);
    cairo_fill(canvas);
}

/// An outline's width in the shape's units: large pictures get no thicker lines than middling ones.
double outlineWidth(cairo_t* canvas, double width) {
    constexpr double mostPixels = 4;
    // The length of a unit step in pixels; hypot makes it hold in turned and mirrored shapes too.
    // With 4 pixels to a unit, a width of 5 becomes 1 unit, thus 4 pixels. With 0.64 it stays 5
    // units, thus 3.2 pixels.
    double x = 1, y = 0;
    cairo_user_to_device_distance(canvas, &x, &y);
    return std::min(width, mostPixels / std::hypot(x, y));
}

// A missing attribute, or one that is no number, gives `otherwise`.
double number(const Element& element, const char* name, double otherwise = 0) { return element.DoubleAttribute(name, otherwise); }

void turnAround(cairo_t* canvas, double x, double y, double degrees) {
    // Cairo applies the last of these steps first: the point goes to the origin, the turn happens
    // there, and the point goes back. Positive degrees turn clockwise, as y grows downwards.
    cairo_translate(canvas, x, y);
    cairo_rotate(canvas, degrees / 360 * fullTurn);
    cairo_translate(canvas, -x, -y);
}

// Surfaces keep their corners and borders within the outer thirds, so that they stretch as nine-slices.

double cornerOf(double width, double height) { return std::min({width / 4, height / 4, 12.0}); }
Colour edgeOf(Colour colour) { return darker(colour, 0.6); }

void button(cairo_t* canvas, double width, double height, Colour colour) {
    double radius = cornerOf(width, height);
    // The dark body shows below the shorter face as a lip. At a height of 48 the lip is 4: the
    // body ends at 46.5, the face at 41.5.
    double lip = std::min(height / 12, 5.0);
    // From here to `ribbon`, the first path is set in by at least half the width of its outline,
    // as the outer half would otherwise be cut off at the frame's border.
    roundedBox(canvas, 1.5, 1.5, width - 3, height - 3, radius);
    fillFromTop(canvas, darker(colour, 0.3), darker(colour, 0.45));
    stroke(canvas, edgeOf(colour), 2.5);
    roundedBox(canvas, 2.5, 2.5, width - 5, height - 5 - lip, radius - 1);
    fillFromTop(canvas, lighter(colour, 0.28), darker(colour, 0.06));
    // fillFromTop has kept the face's path. Unless dropped, it would get the pale line below as
    // well.
    cairo_new_path(canvas);
    roundedBox(canvas, 4, 4, width - 8, height - 8 - lip, radius - 2);
    stroke(canvas, {1, 1, 1, 0.28}, 1.5);
}

void panel(cairo_t* canvas, double width, double height, Colour colour) {
    double radius = cornerOf(width, height);
    roundedBox(canvas, 2, 2, width - 4, height - 4, radius);
    fillFromTop(canvas, lighter(colour, 0.08), darker(colour, 0.04));
    stroke(canvas, edgeOf(colour), 4);
    roundedBox(canvas, 5, 5, width - 10, height - 10, radius - 3);
    stroke(canvas, lighter(colour, 0.35), 1.5);
}

void frame(cairo_t* canvas, double width, double height, Colour colour) {
    double radius = cornerOf(width, height);
    roundedBox(canvas, 3, 3, width - 6, height - 6, radius);
    // The same path is stroked twice, so it is copied. The lighter line of 3 leaves 1.5 of the
    // dark one on either side, and the middle stays transparent.
    auto* outline = cairo_copy_path(canvas);
    stroke(canvas, edgeOf(colour), 6);
    cairo_append_path(canvas, outline);
    cairo_path_destroy(outline);
    stroke(canvas, lighter(colour, 0.1), 3);
}

void slot(cairo_t* canvas, double width, double height, Colour colour) {
    double radius = cornerOf(width, height);
    roundedBox(canvas, 1.5, 1.5, width - 3, height - 3, radius);
    // Dark above and light below, the reverse of a button, makes the slot look sunken.
    fillFromTop(canvas, darker(colour, 0.35), darker(colour, 0.05));
    stroke(canvas, edgeOf(colour), 3);
    roundedBox(canvas, 4, 4, width - 8, height - 8, radius - 2);
    stroke(canvas, {0, 0, 0, 0.18}, 2);
}

void bar(cairo_t* canvas, double width, double height, Colour colour) {
    double pill = std::min(width, height) / 2;
    roundedBox(canvas, 0.5, 0.5, width - 1, height - 1, pill);
    fillFromTop(canvas, lighter(colour, 0.3), darker(colour, 0.12));
    stroke(canvas, darker(colour, 0.3), 1);
    // A streak of gloss in the upper part. At 100 by 20 it starts at 6 4 and measures 88 by 3.6;
    // roundedBox cuts the radius down to 1.8.
    roundedBox(canvas, pill * 0.6, height * 0.2, width - pill * 1.2, height * 0.18, height);
    use(canvas, {1, 1, 1, 0.35});
    cairo_fill(canvas);
}

void track(cairo_t* canvas, double width, double height, Colour colour) {
    double pill = std::min(width, height) / 2;
    roundedBox(canvas, 1, 1, width - 2, height - 2, pill);
    fillFromTop(canvas, darker(colour, 0.75), darker(colour, 0.5));
    stroke(canvas, darker(colour, 0.85), 2);
}

void ribbon(cairo_t* canvas, double width, double height, Colour colour) {
    // The depth of the notch at both ends: 16 at 200 by 40. The limit of a quarter of the width
    // keeps the two notches apart in narrow ribbons.
    double tail = std::min(height * 0.4, width / 4);
    cairo_move_to(canvas, 2, 2);
    cairo_line_to(canvas, width - 2, 2);
    cairo_line_to(canvas, width - tail, height / 2);
    cairo_line_to(canvas, width - 2, height - 2);
    cairo_line_to(canvas, 2, height - 2);
    cairo_line_to(canvas, tail, height / 2);
    cairo_close_path(canvas);
    fillFromTop(canvas, lighter(colour, 0.15), darker(colour, 0.15));
    stroke(canvas, edgeOf(colour), 3);
}

void flat(cairo_t* canvas, double width, double height, Colour colour) {
    use(canvas, colour);
    cairo_rectangle(canvas, 0, 0, width, height);
    cairo_fill(canvas);
}

void glow(cairo_t* canvas, double width, double height, Colour colour) {
    cairo_save(canvas);
    // In a unit square the round gradient becomes an ellipse that fits the frame. Beyond its rim
    // the last colour goes on, which is fully transparent, so the corners stay empty.
    cairo_scale(canvas, width, height);
    auto* pattern = cairo_pattern_create_radial(0.5, 0.5, 0, 0.5, 0.5, 0.5);
    cairo_pattern_add_color_stop_rgba(pattern, 0, colour.red, colour.green, colour.blue, colour.alpha);
    cairo_pattern_add_color_stop_rgba(pattern, 1, colour.red, colour.green, colour.blue, 0);
    cairo_set_source(canvas, pattern);
    cairo_pattern_destroy(pattern);
    cairo_paint(canvas);
    cairo_restore(canvas);
}

using Surface = void (*)(cairo_t* canvas, double width, double height, Colour colour);

// The keys are element names. Painter::paint looks here first, so a shape of the same name could
// not be painted as a frame.
const std::map<std::string, Surface, std::less<>> surfaces{
    {"button", button}, {"panel", panel},   {"frame", frame}, {"slot", slot}, {"bar", bar},
    {"track", track},   {"ribbon", ribbon}, {"flat", flat},   {"glow", glow},
};

}  // namespace

// An amount of 0 keeps the colour and 1 gives the other; 0.4 towards 1 by 0.35 gives 0.61. The
// alpha stays its own, so shades of a translucent colour are just as translucent.
Colour Colour::towards(Colour other, double amount) const {
    auto mix = [amount](double from, double to) { return from + (to - from) * amount; };
    return {mix(red, other.red), mix(green, other.green), mix(blue, other.blue), alpha};
}

Colour Painter::colour(std::string name, const Look* look) const {
    // A shade works on any name, also on "main" or a hexadecimal colour. Signs add up from the
    // inside: "main-+" is darkened first and then made lighter.
    if (name.ends_with('+') || name.ends_with('-')) {
        char shade = name.back();
        name.pop_back();
        return shade == '+' ? lighter(colour(name, look), 0.35) : darker(colour(name, look), 0.35);
    }
    // Only within a shape do these two words mean its own colours, and there they go before the
    // palette.
    if (look && name == "main") return look->main;
    if (look && name == "accent") return look->accent;
    // The value is resolved in turn, so it may name another entry or a shade of one. It is done
    // without the look, so an entry means the same in every shape.
    if (auto known = m_palette.find(name); known != m_palette.end()) return colour(known->second);
    bool withAlpha = name.size() == 9;
    bool isHexadecimal = name.starts_with('#') && name.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos;
    if (!isHexadecimal || (name.size() != 7 && !withAlpha)) throw std::runtime_error("there is no colour \"" + name + "\"");
    // Two digits to a part: "#ff8000" gives 1, about 0.5 and 0. Two more digits, if present, are
    // the alpha.
    auto part = [&name](size_t at) { return std::stoi(name.substr(at, 2), nullptr, 16) / 255.0; };
    return {part(1), part(3), part(5), withAlpha ? part(7) : 1};
}

void Painter::paint(cairo_t* canvas, const Element& frame, double width, double height, double phase) const {
    cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(canvas, CAIRO_LINE_CAP_ROUND);

    std::string kind = frame.Name();
    auto surface = surfaces.find(kind);
    bool isSurface = surface != surfaces.end();
    if (isSurface) {
        surface->second(canvas, width, height, colour(attribute(frame, "colour", "#ffffff")));
    } else {
        // A shape keeps its proportions and lies in the middle. At 100 by 80 with a plate, the
        // room is 59.2, so it starts at 20.4 10.4 and a unit measures 0.592 pixels.
        double room = std::min(width, height);
        if (auto plate = attribute(frame, "plate"); !plate.empty()) {
            slot(canvas, width, height, colour(plate));
            room *= 0.74;
        }
        cairo_save(canvas);
        cairo_translate(canvas, (width - room) / 2, (height - room) / 2);
        cairo_scale(canvas, room / box, room / box);
        // No outer look: at this level the frame's colours cannot be "main" or "accent".
        paintShape(canvas, frame, kind, nullptr, phase);
        cairo_restore(canvas);
    }
    auto caption = attribute(frame, "caption");
    if (caption.empty()) return;
    // Here the canvas is back in the frame's pixels. A surface bears its caption in the middle; on
    // a shape it goes near the bottom: at a height of 100, around 83 with size 24.
    if (isSurface) write(canvas, caption, width / 2, height / 2, std::min(height * 0.45, 40.0), width * 0.84, white);
    else write(canvas, caption, width / 2, height * 0.83, height * 0.24, width * 0.84, white);
}

void Painter::paintShape(cairo_t* canvas, const Element& use, const std::string& name, const Look* outer, double phase) const {
    auto shape = m_shapes.find(name);
    if (shape == m_shapes.end()) throw std::runtime_error("there is no shape \"" + name + "\"");
    auto& parts = *shape->second;
    // A colour given where the shape is used is resolved with the look of the shape around it, so
    // a nested shape can take over its "accent" as its own main colour. The shape's own default
    // knows no look, and white stands in if that is missing too.
    auto chosen = [&](const char* which) {
        return use.Attribute(which) ? colour(use.Attribute(which), outer) : colour(attribute(parts, which, "#ffffff"));
    };
    cairo_save(canvas);
    turnAround(canvas, box / 2, box / 2, number(use, "turn"));
    if (use.BoolAttribute("mirrored")) {
        // This maps x to 100 - x. As cairo applies the later step first, the shape is mirrored
        // before it is turned.
        cairo_translate(canvas, box, 0);
        cairo_scale(canvas, -1, 1);
    }
    paintParts(canvas, parts, {chosen("colour"), chosen("accent"), phase});
    cairo_restore(canvas);
}

void Painter::paintParts(cairo_t* canvas, const Element& parent, const Look& look) const {
    for (auto* part = parent.FirstChildElement(); part; part = part->NextSiblingElement()) {
        std::string_view kind = part->Name();
        // Each part starts from the same canvas state, so a turn or shift ends with the part that
        // asked for it.
        cairo_save(canvas);
        if (kind == "turn") {
            // A full swing over a series: with sway 10, phase 0.25 adds 10 degrees and 0.75 takes
            // 10 off. It is zero at both ends, so the movement repeats without a jump.
            double sway = number(*part, "sway") * std::sin(look.phase * fullTurn);
            turnAround(canvas, number(*part, "x", box / 2), number(*part, "y", box / 2), number(*part, "by") + sway);
            paintParts(canvas, *part, look);
        } else if (kind == "both") {
            paintParts(canvas, *part, look);
            // The parts are painted a second time, mirrored about the upright middle line.
            cairo_translate(canvas, box, 0);
            cairo_scale(canvas, -1, 1);
            paintParts(canvas, *part, look);
        } else if (kind == "use") {
            double scale = number(*part, "scale", 1);
            // x and y say where the corner of the inner square goes, in units of the outer one;
            // the scale then counts from that corner. At 0.5 the inner shape covers 50 units.
            cairo_translate(canvas, number(*part, "x"), number(*part, "y"));
            cairo_scale(canvas, scale, scale);
            paintShape(canvas, *part, attribute(*part, "shape"), &look, look.phase);
        } else {
            paintPart(canvas, *part, look);
        }
        cairo_restore(canvas);
    }
}

void Painter::paintPart(cairo_t* canvas, const Element& part, const Look& look) const {
    std::string_view kind = part.Name();
    // Without a colour of its own, a part takes the shape's main colour.
    auto main = colour(attribute(part, "colour", "main"), &look);
    double x = number(part, "x"), y = number(part, "y"), radius = number(part, "r");
    if (kind == "text") {
        write(canvas, part.GetText() ? part.GetText() : "", x, y, number(part, "size", 60), box, main);
        return;
    }

    // fillFromTop keeps its path, and cairo_restore does not drop one. What an earlier part left
    // would otherwise be painted again along with this one.
    cairo_new_path(canvas);
    if (kind == "circle") cairo_arc(canvas, x, y, radius, 0, fullTurn);
    else if (kind == "box") roundedBox(canvas, x, y, number(part, "w"), number(part, "h"), radius);
    else if (kind == "star") star(canvas, x, y, radius, part.IntAttribute("points", 5), number(part, "inner", 0.48));
    else if (kind == "path" || kind == "line") path(canvas, attribute(part, "d"));
    else throw std::runtime_error("a shape has no part \"" + std::string(kind) + "\"");

    bool plain = part.BoolAttribute("plain");
    // For a line this is its own thickness, for other parts that of the outline.
    double width = number(part, "width", 5);
    auto outline = darker(main, 0.68);
    if (kind == "line") {
        auto* line = cairo_copy_path(canvas);
        // A line has no area to outline, so a wider dark stroke goes below it: width 5 gets 12, of
        // which 3.5 show on each side, or less on large pictures.
        if (!plain) stroke(canvas, outline, width + 2 * outlineWidth(canvas, 3.5));
        cairo_new_path(canvas);
        cairo_append_path(canvas, line);
        cairo_path_destroy(line);
        stroke(canvas, main, width);
    } else if (auto last = attribute(part, "to"); !last.empty()) {
        // Runs from the part's colour to the named one, and leaves out the outline.
        fillFromTop(canvas, main, colour(last, &look));
    } else if (plain) {
        fillFromTop(canvas, main, main);
    } else {
        // The usual look: lighter above, darker below. The outline comes after the fill, as it
        // lies half inside the part.
        fillFromTop(canvas, lighter(main, 0.2), darker(main, 0.14));
        stroke(canvas, outline, outlineWidth(canvas, width));
    }
}

}  // namespace packer
