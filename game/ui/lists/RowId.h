#pragma once

#include "engine/base/Values.h"

#include <string>
#include <tuple>

/// What a row of a list shows, whatever its place and its figures are: by that a list finds the row again when others have come
/// or gone.
///
/// A record is known by its member "uuid", "id", "uid" or "itemId". One that has none, or whose like may stand in the list twice,
/// tells in a method `identity()` what it is known by. Plain texts and numbers are known by what they say, but may be reworded.
struct RowId {
    std::string text;
    bool isLasting = false;  // true for a record; a text may be reworded

    bool operator==(const RowId&) const = default;

    static RowId of() { return {}; }
    template <class T, class... More>
    static RowId of(const T& item, const More&...) {
        if constexpr (std::is_null_pointer_v<T>) return {};
        else if constexpr (std::convertible_to<const T&, std::string_view>) return {std::string(std::string_view(item))};
        else if constexpr (std::integral<T>) return {std::to_string(item)};
        else if constexpr (std::is_enum_v<T>) return {std::to_string(int64_t(item))};
        else if constexpr (requires { item ? &*item : nullptr; }) return item ? ofObject(*item) : RowId();
        else return ofRecord(item);
    }

private:
    template <class T>
    static RowId ofObject(const T& object) {
        auto id = of(object);
        if constexpr (std::derived_from<T, engine::Object>)
            if (id.text.empty()) id.text = std::to_string(reinterpret_cast<uintptr_t>(&object));
        return id;
    }

    template <class T>
    static RowId ofRecord(const T& record) {
        auto text = textOf(record);
        bool isKnown = !text.empty();
        return {std::move(text), isKnown};
    }

    template <class T>
    static std::string textOf(const T& record) {
        if constexpr (requires { record.identity(); }) return written(record.identity());
        else if constexpr (std::derived_from<T, engine::Dictionary>) return idIn(record);
        else if constexpr (requires { written(record.uuid); }) return written(record.uuid);
        else if constexpr (requires { written(record.id); }) return written(record.id);
        else if constexpr (requires { written(record.uid); }) return written(record.uid);
        else if constexpr (requires { written(record.itemId); }) return written(record.itemId);
        else return {};
    }
    static std::string idIn(const engine::Dictionary& record);

    static std::string written(const std::string& id) { return id; }
    static std::string written(std::integral auto id) { return std::to_string(id); }
    template <class... Parts>
    static std::string written(const std::tuple<Parts...>& parts) {
        return std::apply([](auto&... part) { return ((written(part) + " ") + ...); }, parts);
    }
};
