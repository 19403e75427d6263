#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

#include <array>

/// Asks whether a name is taken: then the result's data is "1".
class CheckAllianceNameCommand : public CommandBase, public Query {
public:
    explicit CheckAllianceNameCommand(const std::string& name) : CommandBase("al.name") { putParam("name", name); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks whether a tag is taken: then the result's data is "1".
class CheckAllianceTagCommand : public CommandBase, public Query {
public:
    explicit CheckAllianceTagCommand(const std::string& abbr) : CommandBase("al.abbr") { putParam("abbr", abbr); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Changes one of "icon", "announce", "intro", "name", "abbr" and "language" to a text, or "recruit" to 0 or 1.
class ChangeAllianceAttributesCommand : public DialogCommand {
public:
    template <class T>
    ChangeAllianceAttributesCommand(std::string_view attribute, const T& value) : DialogCommand("al.attr") {
        putParam(attribute, value);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Sets the castle level and the power that applicants need.
class checkAllianceRestrictcommamd : public DialogCommand {
public:
    checkAllianceRestrictcommamd(const std::string& castleLevel, const std::string& power) : DialogCommand("al.attr") {
        putParam("castleRestriction", castleLevel);
        putParam("powerRestriction", power);
    }
};

/// For ranks or territories 1 to 5; an empty name stays as it is.
using FiveNames = std::array<std::string, 5>;

class AllianceSetRankNameCommand : public DialogCommand {
public:
    explicit AllianceSetRankNameCommand(const FiveNames& names);
};

class AllianceSetTerritoryNameCommand : public DialogCommand {
public:
    explicit AllianceSetTerritoryNameCommand(const FiveNames& names);
};
