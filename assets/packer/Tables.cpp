/*
 * Merges the XML files below a folder by cloning their items into the groups of one joined
 * document, which is written only after every file has passed.
 */
#include "assets/packer/Tables.h"

#include "assets/packer/Sources.h"
#include "assets/packer/Xml.h"

namespace packer {

namespace filesystem = std::filesystem;

void joinTables(const filesystem::path& folder, const std::string& name, Output& output) {
    tinyxml2::XMLDocument joined;
    auto* root = joined.NewElement("database");
    joined.InsertEndChild(root);
    std::map<std::string, Element*> groups;
    Names ids("the id");

    for (auto& file : filesIn(folder, ".xml")) {
        tinyxml2::XMLDocument document;
        for (auto* group = load(file, document).FirstChildElement(); group; group = group->NextSiblingElement()) {
            if (std::string_view(group->Name()) != "Group" || !group->FirstAttribute())
                throw errorAt(file, group->GetLineNum(), "here a Group with a name is expected");
            // A new name gets a null pointer here, so the first group seen supplies the attributes
            // and later ones only add items.
            auto& target = groups[group->FirstAttribute()->Value()];
            if (!target) {
                // Nodes belong to their document, and the one just read ends with the loop turn,
                // hence the clones.
                target = group->ShallowClone(&joined)->ToElement();
                root->InsertEndChild(target);
            }
            for (auto* item = group->FirstChildElement(); item; item = item->NextSiblingElement()) {
                if (!item->Attribute("id")) throw errorAt(file, item->GetLineNum(), "an item has no id");
                // Ids are checked across all groups and files, not per group.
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
