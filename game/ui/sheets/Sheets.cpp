/*
 * Counts, in one table by file, how many holders each sheet has. The first holder loads a sheet
 * that the frame cache lacks, and marks it for release by the last one. A sheet found loaded stays
 * after its last holder, unless `postponeRelease` has marked it meanwhile.
 */
#include "game/ui/sheets/Sheets.h"

#include "engine/system/Files.h"
#include "game/base/text/Strings.h"
#include "game/common/Display.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

struct Holding {
    int holders = 0;
    bool releasesAtEnd = false;
};

/// By file.
std::map<std::string, Holding>& holdings() {
    static auto& held = *new std::map<std::string, Holding>;  // outlives the last holder
    return held;
}

std::string fileOf(Sheet sheet) { return CCCommonUtils::numbered(sheet.path, sheet.index); }

void hold(Sheet sheet) {
    auto file = fileOf(sheet);
    auto& holding = holdings()[file];
    // Counts before it returns, because `letGo` takes one off for each sheet, loaded here or not.
    if (holding.holders++ > 0 || FrameCache::shared().isSheetLoaded(file)) return;
    if (!Files::shared().exists(file) && !CCCommonUtils::useDownloadResource()) return;
    holding.releasesAtEnd = true;
    CCLoadSprite::doLoadResource(sheet.path, sheet.index);
}

void letGo(Sheet sheet) {
    auto holding = holdings().find(fileOf(sheet));
    if (--holding->second.holders > 0) return;
    // The entry leaves the table first: `postponeRelease`, asked during this release, would find
    // none and return false.
    if (holdings().extract(holding).mapped().releasesAtEnd) CCLoadSprite::doReleaseResource(sheet.path, sheet.index);
}

}  // namespace

Sheets::Sheets(std::initializer_list<Sheet> sheets) : m_sheets(sheets) { std::ranges::for_each(m_sheets, hold); }

Sheets::~Sheets() { std::ranges::for_each(m_sheets, letGo); }

bool Sheets::postponeRelease(Sheet sheet) {
    auto holding = holdings().find(fileOf(sheet));
    if (holding == holdings().end()) return false;
    holding->second.releasesAtEnd = true;
    return true;
}
