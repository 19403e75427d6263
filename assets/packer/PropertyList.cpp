/*
 * Builds a property list as XML text. The constructor opens the plist and its outermost
 * dictionary, each entry appends a key and then its value, and `finish` closes both. Entries keep
 * the order of the calls, and each `open` needs its `close` before `finish`.
 */
#include "assets/packer/PropertyList.h"

namespace packer {

PropertyList::PropertyList(const std::string& comment) {
    m_printer.PushHeader(false, true);
    if (!comment.empty()) m_printer.PushComment(comment.c_str());
    m_printer.OpenElement("plist");
    m_printer.PushAttribute("version", "1.0");
    m_printer.OpenElement("dict");
}

void PropertyList::add(const char* key, bool flag) {
    addElement("key", key);
    // For flags the element's name is the value itself, so it stays empty.
    m_printer.OpenElement(flag ? "true" : "false");
    m_printer.CloseElement();
}

void PropertyList::open(const char* key) {
    addElement("key", key);
    m_printer.OpenElement("dict");
}

std::string PropertyList::finish() {
    m_printer.CloseElement();
    m_printer.CloseElement();
    return m_printer.CStr();
}

void PropertyList::add(const char* key, const char* kind, const std::string& text) {
    addElement("key", key);
    addElement(kind, text);
}

void PropertyList::addElement(const char* kind, const std::string& text) {
    // Compact, so that no line break gets into the text.
    m_printer.OpenElement(kind, true);
    m_printer.PushText(text.c_str());
    m_printer.CloseElement(true);
}

}  // namespace packer
