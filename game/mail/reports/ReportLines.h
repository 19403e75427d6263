#pragma once

#include "game/mail/reading/MailRows.h"

/// An amount of a resource, or a count of the item whose id is `value`. `before` is written in front of the figure.
class DetectRewardPreviewCell : public MailFigureRow {
public:
    void setData(int type, int64_t value, int64_t count, const std::string& before = {});
};

/// What explorers have found; `itemId` is 0 for what is no item.
class ExploreRewardPreviewCell : public DetectRewardPreviewCell {
public:
    void setData(int type, int itemId, int64_t value);
};

/// Soldiers of a type whom they have lost.
class ExploreLossPreviewCell : public MailFigureRow {
public:
    void setData(const std::string& armId, int64_t count);
};
