#pragma once

#include "engine/layout/Layout.h"
#include "game/base/CCSafeObject.h"

#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

/// The members of the HUD's layout by their names. One that the layout lacks is an error in the log, and the HUD goes on
/// without it.
class HudNodes {
public:
    using Names = std::initializer_list<std::string_view>;

    void take(engine::LayoutBinder& layout);

    engine::Node* operator[](std::string_view name) const;
    bool isVisible(std::string_view name) const { return (*this)[name]->isVisible(); }
    void setVisible(std::string_view name, bool visible) const { (*this)[name]->setVisible(visible); }
    void show(Names names) const;
    void hide(Names names) const;

    /// The member, or an empty one when it is missing or of another kind.
    template <class Kind>
    Kind* get(std::string_view name) const {
        if (auto* member = dynamic_cast<Kind*>((*this)[name])) return member;
        reportKind(name);
        auto* standIn = Kind::create();
        m_nodes.find(name)->second = standIn;
        return standIn;
    }
    /// Fills members from their names, in pairs: bind("m_wood", m_wood, "m_food", m_food).
    template <class Member, class... Others>
    void bind(std::string_view name, Member& member, Others&... others) const {
        member = get<std::remove_reference_t<decltype(*member)>>(name);
        if constexpr (sizeof...(others) > 0) bind(others...);
    }

private:
    static void reportKind(std::string_view name);

    mutable std::map<std::string, CCSafeObject<engine::Node>, std::less<>> m_nodes;
};
