#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/lists/RowId.h"

#include <functional>
#include <string>
#include <vector>

/// Base of what a `ListView` shows. A row loads its layout when it is made, and is then used again and again: `setData`, with
/// any arguments, must set all that differs from one use to the next.
///
///     class HelpRow : public ListRow {
///     public:
///         HelpRow() { setLayout("AllianceHelpViewCell"); }
///         void setData(const AllianceHelp& help);
///     private:
///         void bindLayout(engine::LayoutBinder& layout) override;
///     };
class ListRow : public CCAniNode {
public:
    /// Rows that call `setHeight` in `setData` declare this as true. All of them are then filled once to be measured.
    static constexpr bool variesInHeight = false;

    /// The row's place in its list, from 0; known in `setData` already.
    int getIdx() const { return m_index; }
    /// Hears of a tap on the row that nothing in it took.
    virtual void onTapped() {}

protected:
    /// Changes the row's height. What it shows stays at its upper edge.
    void setHeight(float height);

private:
    friend class ListView;
    int m_index = -1;
};

/// What a list is to show, from its first row on. The arguments for `setData` are copied, and objects among them are kept alive;
/// but screens, rows and plain `Node*` are not, so that a screen can hand itself to its rows. By the first argument a list knows
/// the row again when it is shown anew: see `RowId`.
///
///     ListRows rows;
///     rows.add<HeadlineRow>(textFor(Text::whereYouPlay));
///     rows.addAll<MemberRow>(members, this);
///     m_list->show(std::move(rows));
class ListRows {
public:
    struct Entry {
        /// Sets a height in place of the one that the row's layout has.
        void setHeight(float value) { size.height = value; }

        ListRow* (*create)();  // also tells the kinds apart
        std::function<void(ListRow&)> fill;
        RowId id;
        bool isMeasured = false;  // filled once to learn its height
        engine::Size size;        // 0 where the row's own counts
    };

    template <class Row, class... Data>
    Entry& add(const Data&... data) {
        auto fill = [... kept = keep(data)](ListRow& row) { static_cast<Row&>(row).setData(kept...); };
        return m_entries.emplace_back(Entry{&create<Row>, std::move(fill), RowId::of(data...), Row::variesInHeight, {}});
    }
    /// Adds a row for each item: `setData(item, more...)`. Of an `engine::Array` the dictionaries count.
    template <class Row, class Items, class... More>
    void addAll(Items&& items, const More&... more) {
        if constexpr (std::convertible_to<Items, const engine::Array*>) {
            for (size_t i = 0; i < items->size(); ++i) add<Row>(items->dictionary(i), more...);
        } else {
            for (const auto& item : items) add<Row>(item, more...);
        }
    }
    /// Adds a line of its own for a node that is made already. The node's position counts from the line's lower left corner.
    void addNode(engine::Node* node, float height);
    /// Adds an empty line; in a grid, what follows begins a new line.
    void addSpace(float height) { addNode(nullptr, height); }

    size_t size() const { return m_entries.size(); }
    bool empty() const { return m_entries.empty(); }
    const Entry& operator[](size_t index) const { return m_entries[index]; }
    /// The present place of what row `index` of the former rows has shown; -1 when that is gone.
    int find(const ListRows& former, int index) const;

private:
    template <class Row>
    static ListRow* create() {
        return engine::make<Row>();
    }

    template <class T>
    static auto keep(const T& value) {
        using Pointee = std::remove_const_t<std::remove_pointer_t<T>>;
        if constexpr (!std::is_pointer_v<T>) return keepValue(value);
        else if constexpr (std::derived_from<Pointee, engine::LayoutOwner> || std::same_as<Pointee, engine::Node>) return value;
        else if constexpr (std::derived_from<Pointee, engine::Object>) return CCSafeObject<Pointee>(const_cast<Pointee*>(value));
        else return keepValue(value);
    }
    template <class T>
    static auto keepValue(const T& value) {
        if constexpr (!std::is_null_pointer_v<T> && std::convertible_to<const T&, std::string_view>) return std::string(value);
        else return value;
    }

    std::vector<Entry> m_entries;
};
