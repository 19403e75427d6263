#pragma once

#include "assets/packer/Xml.h"

#include <cairo.h>

#include <map>
#include <string>
#include <string_view>

namespace packer {

struct Colour {
    double red = 0, green = 0, blue = 0, alpha = 1;

    Colour towards(Colour other, double amount) const;
};

/// Paints frames as the art lists describe them: shapes made of simple parts, and surfaces (buttons, panels, bars) that
/// stretch. Every part gets a soft light from above and a dark outline of its own hue: so all looks like one hand's work.
class Painter {
public:
    void addColour(const std::string& name, const std::string& value) { m_palette[name] = value; }
    void addShape(const Element& shape) { m_shapes[attribute(shape, "name")] = &shape; }

    /// Paints one frame into a rectangle of the canvas. `phase` runs from 0 to 1 over a series of frames, for what moves.
    void paint(cairo_t* canvas, const Element& frame, double width, double height, double phase) const;

private:
    /// What a shape's parts may refer to.
    struct Look {
        Colour main, accent;
        double phase;
    };

    Colour colour(std::string name, const Look* look = nullptr) const;
    void paintShape(cairo_t* canvas, const Element& use, const std::string& shape, const Look* outer, double phase) const;
    void paintParts(cairo_t* canvas, const Element& parent, const Look& look) const;
    void paintPart(cairo_t* canvas, const Element& part, const Look& look) const;

    std::map<std::string, std::string> m_palette;
    std::map<std::string, const Element*> m_shapes;
};

}  // namespace packer
