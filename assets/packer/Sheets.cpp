/*
 * Paints the frames of the art lists into sheets, each with a property list, or into single
 * picture files. Art reads all lists before anything is painted, so the order of files does not
 * matter for colours and shapes. packSheets then derives a mark from all that a sheet depends on,
 * and writeSheet and writePictures skip what already bears that mark. Otherwise arrange places the
 * frames of a sheet, Picture paints them, and the mark is stored last.
 */
#include "assets/packer/Sheets.h"

#include "assets/packer/Painter.h"
#include "assets/packer/PropertyList.h"
#include "assets/packer/Sources.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <functional>
#include <iterator>
#include <memory>
#include <sstream>
#include <stdexcept>
#include <utility>
#include <vector>

namespace packer {

namespace {

namespace filesystem = std::filesystem;

constexpr int gap = 2;  // pixels around each frame, of which the inner one repeats the frame's edge

struct Frame {
    std::vector<std::string> names;  // several names may share one picture
    // Points into a document that Art owns, so a frame must not outlive its Art.
    const Element* look;
    int width, height;
    double phase;
    // Set by `arrange`; frames with a file of their own stay at 0 0.
    int x = 0, y = 0;
};

struct Sheet {
    std::vector<Frame> frames;
    std::string files;        // for messages
    std::string description;  // all that its picture depends on
};

std::vector<std::string> words(const std::string& text) {
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

std::string replaced(std::string text, std::string_view what, const std::string& by) {
    // Only the first occurrence is replaced.
    if (auto at = text.find(what); at != std::string::npos) text.replace(at, what.size(), by);
    return text;
}

/// The frames that one element stands for: one, or a numbered series.
std::vector<Frame> framesOf(const Element& element) {
    int width = 0, height = 0;
    auto size = attribute(element, "size");
    int read = std::sscanf(size.c_str(), "%dx%d", &width, &height);
    // A single number means a square: "64" is read as 64 by 64.
    if (read == 1) height = width;
    if (read < 1 || width < 1 || height < 1 || width > 2048 || height > 2048)
        throw std::runtime_error("the size \"" + size + "\" makes no sense");

    auto names = words(attribute(element, "name"));
    if (names.empty()) throw std::runtime_error("a frame has no name");
    // Without numbers the loop below runs once, for 0, and the names stay as they are.
    int first = 0, last = 0;
    bool isSeries = std::sscanf(attribute(element, "numbers").c_str(), "%d-%d", &first, &last) == 2;
    std::vector<Frame> frames;
    for (int number = first; number <= last; ++number) {
        // Divided by the count, not by the last step: "1-8" gives 0, 0.125 and so on to 0.875.
        // Phase 1 would look like 0 again and make the movement halt for a frame.
        Frame frame{names, &element, width, height, double(number - first) / (last - first + 1)};
        if (isSeries)
            for (auto& name : frame.names) name = replaced(name, "{}", std::to_string(number));
        frames.push_back(std::move(frame));
    }
    return frames;
}

/// Everything that the art lists say.
class Art {
public:
    explicit Art(const filesystem::path& folder) {
        for (auto& file : filesIn(folder, ".xml")) read(file);
    }

    Painter painter;
    std::map<std::string, Sheet> sheets;    // by their files' common name
    std::map<std::string, Sheet> pictures;  // frames with a file each, by folder
    std::string shapes;                     // the description of all colours and shapes

private:
    void read(const filesystem::path& file) {
        // Frames and the painter keep pointers to elements, so the documents must live as long as
        // they do. Each has its own allocation, as the vector may move its entries when it grows.
        auto& document = *m_documents.emplace_back(std::make_unique<tinyxml2::XMLDocument>());
        for (auto* element = load(file, document).FirstChildElement(); element; element = element->NextSiblingElement()) {
            try {
                read(*element, file.string());
            } catch (const std::runtime_error& error) {
                // The parsing functions know only what is wrong; the file and the line are added
                // here.
                throw errorAt(file, element->GetLineNum(), error.what());
            }
        }
    }

    void read(const Element& element, const std::string& file) {
        std::string_view kind = element.Name();
        if (kind == "sheet" || kind == "pictures") {
            // Elements with the same name, even from several files, fill one sheet together.
            auto& sheet = kind == "sheet" ? sheets[attribute(element, "name")] : pictures[attribute(element, "folder")];
            addFrames(sheet, element, file);
            // Leaves before the end, so that frames do not count among the shapes: a changed frame
            // repaints its own sheet, a changed colour or shape all of them.
            return;
        }
        if (kind == "colour") {
            m_colourNames.add(attribute(element, "name"), file);
            painter.addColour(attribute(element, "name"), attribute(element, "value"));
        } else if (kind == "shape") {
            m_shapeNames.add(attribute(element, "name"), file);
            painter.addShape(element);
        } else {
            throw std::runtime_error("\"" + std::string(kind) + "\" is neither sheet, pictures, colour nor shape");
        }
        shapes += print(element);
    }

    void addFrames(Sheet& sheet, const Element& element, const std::string& file) {
        sheet.description += print(element);
        sheet.files += (sheet.files.empty() ? "" : ", ") + file;
        for (auto* child = element.FirstChildElement(); child; child = child->NextSiblingElement()) {
            for (auto& frame : framesOf(*child)) {
                for (auto& name : frame.names) m_frameNames.add(name, file);
                sheet.frames.push_back(std::move(frame));
            }
        }
    }

    static std::string print(const Element& element) {
        // Compact printing leaves out the layout of the source, so a list that is merely indented
        // anew does not cause repainting.
        tinyxml2::XMLPrinter printer(nullptr, true);
        element.Accept(&printer);
        return printer.CStr();
    }

    std::vector<std::unique_ptr<tinyxml2::XMLDocument>> m_documents;
    Names m_frameNames{"the frame"}, m_colourNames{"the colour"}, m_shapeNames{"the shape"};
};

/// Puts the frames in rows, the highest first, into a picture that is about square. Returns its size.
std::pair<int, int> arrange(std::vector<Frame>& frames) {
    // A row is then as high as its first frame. Being stable, the sort leaves frames of equal
    // height in the order of the lists.
    std::stable_sort(frames.begin(), frames.end(), [](auto& a, auto& b) { return a.height > b.height; });
    double area = 0;
    int widest = 0;
    for (auto& frame : frames) {
        area += double(frame.width + 2 * gap) * (frame.height + 2 * gap);
        widest = std::max(widest, frame.width + 2 * gap);
    }
    // Doubled until the widest frame fits and a square of this width would hold the whole area.
    // Ten frames of 100 by 100 take 104 each way with their gaps, about 329 squared: the width
    // becomes 512, with four frames to a row and three rows, 312 high.
    int width = 64;
    while (width < widest || width < std::sqrt(area)) width *= 2;

    int x = 0, y = 0, rowHeight = 0;
    for (auto& frame : frames) {
        if (x + frame.width + 2 * gap > width) {
            x = 0;
            // The new row starts below the highest frame of the last one, and the height is
            // counted from zero again.
            y += std::exchange(rowHeight, 0);
        }
        frame.x = x + gap;
        frame.y = y + gap;
        x += frame.width + 2 * gap;
        rowHeight = std::max(rowHeight, frame.height + 2 * gap);
    }
    return {width, y + rowHeight};
}

/// Pixels of a picture, with the canvas to paint on them.
class Picture {
public:
    Picture(int width, int height)
        : m_surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)), m_canvas(cairo_create(m_surface)) {}
    ~Picture() {
        cairo_destroy(m_canvas);
        cairo_surface_destroy(m_surface);
    }
    // The destructor frees the surface and the canvas, so a copy would free them twice.
    Picture(const Picture&) = delete;

    void paint(const Painter& painter, const Frame& frame) {
        cairo_save(m_canvas);
        cairo_rectangle(m_canvas, frame.x, frame.y, frame.width, frame.height);
        // Strokes and glows that reach past the frame must not get into its neighbours.
        cairo_clip(m_canvas);
        cairo_translate(m_canvas, frame.x, frame.y);
        cairo_new_path(m_canvas);
        try {
            painter.paint(m_canvas, *frame.look, frame.width, frame.height, frame.phase);
        } catch (const std::runtime_error& error) {
            throw std::runtime_error("frame " + frame.names.front() + ": " + error.what());
        }
        cairo_restore(m_canvas);
    }

    /// Repeats the frame's outermost pixels around it: a stretched frame then has no pale rim.
    void repeatEdge(const Frame& frame) {
        // Cairo wants its drawing finished before the pixels are touched directly, and to be told
        // afterwards.
        cairo_surface_flush(m_surface);
        auto* pixels = reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(m_surface));
        // The stride counts bytes and may exceed the width; a pixel has four.
        int rowLength = cairo_image_surface_get_stride(m_surface) / 4;
        for (int y = frame.y; y < frame.y + frame.height; ++y) {
            auto* row = pixels + y * rowLength + frame.x;
            // Writes outside the frame, so it needs the gap that `arrange` leaves. Pictures with a
            // single frame have none and must not be passed here.
            row[-1] = row[0];
            row[frame.width] = row[frame.width - 1];
        }
        // The rows are taken with the pixels just added at the sides, which fills the corners too.
        // For 10 by 10 at 2 2, twelve pixels from x 1 on go from row 2 to row 1 and from row 11 to
        // row 12.
        auto* top = pixels + frame.y * rowLength + frame.x - 1;
        auto* bottom = top + (frame.height - 1) * rowLength;
        std::memcpy(top - rowLength, top, size_t(frame.width + 2) * 4);
        std::memcpy(bottom + rowLength, bottom, size_t(frame.width + 2) * 4);
        cairo_surface_mark_dirty(m_surface);
    }

    void save(const filesystem::path& path) const {
        Output::replaceBy(
            path, [this](auto& aside) { return cairo_surface_write_to_png(m_surface, aside.c_str()) == CAIRO_STATUS_SUCCESS; });
    }

private:
    cairo_surface_t* m_surface;
    cairo_t* m_canvas;
};

std::string propertyListOf(const Sheet& sheet, const std::string& texture, const std::string& mark) {
    // The mark becomes a comment in the list, where writeSheet looks for it in the next run.
    PropertyList list(mark);
    list.add("texture", texture);
    list.open("metadata");
    list.add("textureFileName", texture);
    list.close();
    list.open("frames");
    for (auto& frame : sheet.frames) {
        // Each name gets an entry of its own; those that share a picture point to the same place.
        for (auto& name : frame.names) {
            list.open(name.c_str());
            list.add("x", frame.x);
            list.add("y", frame.y);
            list.add("width", frame.width);
            list.add("height", frame.height);
            // `arrange` never turns or trims a frame, so there is no offset, and the source is as
            // large as the frame.
            list.add("rotated", false);
            list.add("offsetX", 0);
            list.add("offsetY", 0);
            list.add("sourceWidth", frame.width);
            list.add("sourceHeight", frame.height);
            list.add("sourceSize", "{" + std::to_string(frame.width) + "," + std::to_string(frame.height) + "}");
            list.close();
        }
    }
    list.close();
    return list.finish();
}

void writeSheet(const std::string& name, Sheet& sheet, const Painter& painter, const std::string& mark, Output& output) {
    // Both files are claimed even if they are current, otherwise Output would remove them as old.
    auto picture = output.claim(name + ".png", sheet.files);
    auto listName = name + ".plist";
    auto list = output.claim(listName, sheet.files);
    if (filesystem::exists(picture) && readFile(list).find(mark) != std::string::npos) return;

    auto [width, height] = arrange(sheet.frames);
    if (width > 4096 || height > 4096)
        throw std::runtime_error("the sheet " + name + " is too large for a phone: spread its frames over two");
    Picture canvas(width, height);
    for (auto& frame : sheet.frames) {
        canvas.paint(painter, frame);
        canvas.repeatEdge(frame);
    }
    canvas.save(picture);
    // The list comes after the picture because it holds the mark. If the run breaks off in
    // between, an older list still has its old mark, and the sheet is painted again.
    output.replace(list, propertyListOf(sheet, picture.filename(), mark));
}

void writePictures(const std::string& folder, const Sheet& sheet, const Painter& painter, const std::string& mark,
                   Output& output) {
    auto prefix = folder.empty() ? "" : folder + "/";
    // Single pictures have no list that could bear the mark, so a file beside them does.
    auto markFile = output.claim(prefix + ".pictures", sheet.files);
    bool isCurrent = readFile(markFile) == mark;
    for (auto& frame : sheet.frames) {
        for (auto& name : frame.names) {
            auto path = output.claim(prefix + name, sheet.files);
            // With a current mark, only pictures that are missing are painted.
            if (isCurrent && filesystem::exists(path)) continue;
            Picture canvas(frame.width, frame.height);
            canvas.paint(painter, frame);
            canvas.save(path);
        }
    }
    // Written once all pictures are done, so a run that broke off does not pass for complete.
    output.replace(markFile, mark);
}

}  // namespace

void packSheets(const filesystem::path& artFolder, Output& output) {
    // Without the folder nothing is painted, and nothing is claimed either.
    if (!filesystem::exists(artFolder)) return;
    Art art(artFolder);
    // The time of the running program's own file: after a rebuild the painting may differ, so
    // everything is painted anew.
    auto painterVersion = std::to_string(filesystem::last_write_time("/proc/self/exe").time_since_epoch().count());
    auto markOf = [&](const Sheet& sheet) {
        return "made from " + std::to_string(std::hash<std::string>()(painterVersion + art.shapes + sheet.description));
    };
    for (auto& [name, sheet] : art.sheets) writeSheet(name, sheet, art.painter, markOf(sheet), output);
    for (auto& [folder, sheet] : art.pictures) writePictures(folder, sheet, art.painter, markOf(sheet), output);
}

}  // namespace packer
