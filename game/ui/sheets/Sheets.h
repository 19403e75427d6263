#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

/// One sheet of pictures: its family, such as "Common/Common_%d.plist", and its number.
struct Sheet {
    static constexpr Sheet common(int index) { return {"Common/Common_%d.plist", index}; }
    static constexpr Sheet newUI(int index) { return {"newUI/newUI_%d.plist", index}; }
    static constexpr Sheet world(int index) { return {"World/World_%d.plist", index}; }
    static constexpr Sheet general(int index) { return {"General/General_%d.plist", index}; }
    static constexpr Sheet city(int index) { return {"townScene/mainlayerUI_%d.plist", index}; }

    std::string_view path;
    int index;
};

/// Keeps sheets loaded as long as it lives: a member of whoever shows their pictures.
///
///     Sheets m_sheets{Sheet::common(8), Sheet::newUI(3)};
///
/// The last holder releases a sheet, unless it was there before the first. A number that the game has no sheet for is passed
/// over.
class Sheets {
public:
    Sheets(std::initializer_list<Sheet> sheets);
    ~Sheets();
    Sheets(const Sheets&) = delete;
    Sheets& operator=(const Sheets&) = delete;

    /// Puts off the release of a sheet that is held: it stays, and goes with its last holder. Asked before a sheet is released.
    static bool postponeRelease(Sheet sheet);

private:
    std::vector<Sheet> m_sheets;
};
