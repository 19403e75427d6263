#include "assets/packer/Tables.h"

#include <tinyxml2.h>

#include <stdexcept>

namespace packer {

namespace filesystem = std::filesystem;

void joinTables(const filesystem::path& folder, const std::string& name, Output& output) {
    tinyxml2::XMLDocument joined;
    auto* root = joined.NewElement("database");
    joined.InsertEndChild(root);
    std::map<std::string, tinyxml2::XMLElement*> groups;
    Names ids("the id");

    for (auto& file : filesIn(folder, ".xml")) {
        auto fail = [&file](const tinyxml2::XMLElement& at, const std::string& message) {
            throw std::runtime_error(file.string() + ":" + std::to_string(at.GetLineNum()) + ": " + message);
        };
        tinyxml2::XMLDocument document;
        if (document.LoadFile(file.c_str()) != tinyxml2::XML_SUCCESS || !document.RootElement())
            throw std::runtime_error(file.string() + ": " + document.ErrorStr());
        for (auto* group = document.RootElement()->FirstChildElement(); group; group = group->NextSiblingElement()) {
            if (std::string_view(group->Name()) != "Group" || !group->FirstAttribute())
                fail(*group, "here a Group with a name is expected");
            auto& target = groups[group->FirstAttribute()->Value()];
            if (!target) {
                target = group->ShallowClone(&joined)->ToElement();
                root->InsertEndChild(target);
            }
            for (auto* item = group->FirstChildElement(); item; item = item->NextSiblingElement()) {
                if (!item->Attribute("id")) fail(*item, "an item has no id");
                ids.add(item->Attribute("id"), file.string());
                target->InsertEndChild(item->ShallowClone(&joined));
            }
        }
    }
    tinyxml2::XMLPrinter printer;
    joined.Print(&printer);
    output.write(name, printer.CStr(), folder.string());
}

}  // namespace packer
