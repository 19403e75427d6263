#pragma once

#include "game/net/CommandBase.h"
#include "game/net/Query.h"

// All of these answer with a "list" and its "total"; pages count from 1.

/// The alliance with this id on such a page; null for none.
const engine::Dictionary* allianceOnPage(const engine::Array* list, const std::string& uid);
/// Whether to look on the next page for an alliance that this one lacks.
bool hasNextPage(const engine::Array* list, int page);

/// Asks for alliances to join.
class GetAllianceListCommand : public CommandBase, public Query {
public:
    enum Kind : int { InOwnLanguage = 0, ByText = 1, Recommended = 2 };

    GetAllianceListCommand(const std::string& key, int page, Kind kind);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for players to invite; without a key, for those whom the server recommends.
class SearchUserAllianceCommand : public CommandBase, public Query {
public:
    SearchUserAllianceCommand(const std::string& key, const std::string& language, int page) : CommandBase("al.searchuser") {
        putParam("key", key);
        putParam("lang", language);
        putParam("page", page);
    }
};

/// Looks for players by name.
class SearchPlayerCommand : public CommandBase, public Query {
public:
    SearchPlayerCommand(const std::string& key, int page) : CommandBase("search.player") {
        putParam("key", key);
        putParam("page", page);
    }
};

/// Looks for alliances by name or tag.
class SearchAllianceCommand : public CommandBase, public Query {
public:
    SearchAllianceCommand(const std::string& key, int page) : CommandBase("search.alliance") {
        putParam("key", key);
        putParam("page", page);
    }
};
