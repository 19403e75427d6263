#pragma once

#include <tinyxml2.h>

#include <string>

namespace packer {

/// Writes a property list, entry by entry.
class PropertyList {
public:
    explicit PropertyList(const std::string& comment = {});

    void add(const char* key, const std::string& text) { add(key, "string", text); }
    void add(const char* key, int number) { add(key, "integer", std::to_string(number)); }
    void add(const char* key, bool flag);
    /// What follows belongs to a dictionary of its own, until `close`.
    void open(const char* key);
    void close() { m_printer.CloseElement(); }
    std::string finish();

private:
    void add(const char* key, const char* kind, const std::string& text);
    void addElement(const char* kind, const std::string& text);

    tinyxml2::XMLPrinter m_printer;
};

}  // namespace packer
