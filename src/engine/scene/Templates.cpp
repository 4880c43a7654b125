/*
 * Keeps the loaded templates by name and makes scene objects from them. Loading stores just the
 * raw descriptions; Prepare merges and builds a template on first use, so it may extend one from a
 * file loaded later. The Create functions build a fresh tree, adjust its place while it is still
 * outside the scene, and then let it enter. Look hands out the model that Prepare built as a
 * trial.
 */
#include "engine/scene/Templates.h"

#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <optional>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/JsonText.h"
#include "engine/core/StaticState.h"
#include "engine/resources/Resources.h"
#include "engine/scene/TemplateBuilder.h"
#include "engine/scene/TemplateMerge.h"

namespace Quorlan::Engine::Templates {

namespace {

// An entry starts with a description alone. Prepare then leaves it either with builder and model
// or marked as broken, and it stays so until the entries are cleared.
struct Entry {
    Json description;
    std::string file;
    std::optional<TemplateBuilder> builder;
    /// Built once, to find every mistake before the first copy and to look things up in.
    std::unique_ptr<SceneObject> model;
    bool isBroken = false;
};

// Map nodes don't move when others are added, so pointers to entries and descriptions last until
// the map is cleared.
std::map<std::string, Entry, std::less<>>& Entries() {
    static std::map<std::string, Entry, std::less<>> entries;
    return entries;
}

const StaticState::Registration s_resetTemplates(StaticState::Lifetime::Process, "templates",
                                                 [] { Entries().clear(); });

const Json* Describe(const std::string& name) {
    const auto found = Entries().find(name);
    return found == Entries().end() ? nullptr : &found->second.description;
}

/// The entry, ready for building; none if it is missing or broken.
Entry* Prepare(std::string_view name) {
    const auto found = Entries().find(name);
    if (found == Entries().end()) return nullptr;
    Entry& entry = found->second;
    // The outcome is remembered either way, so a broken template is reported once and not tried
    // again. A failed trial build can leave a builder behind, which is why isBroken decides the
    // result.
    if (entry.builder || entry.isBroken) return entry.isBroken ? nullptr : &entry;
    try {
        const std::string top(name);
        entry.builder.emplace(top, MergeTemplate(entry.description, Describe));
        // The trial build brings out wrong fields and references, which the builder's constructor
        // can't find.
        entry.model.reset(entry.builder->Build(top));
        return &entry;
    } catch (const FieldError& error) {
        entry.isBroken = true;
        DeveloperErrors::Report(entry.file + ": template \"" + std::string(name) + "\": " + error.what());
        return nullptr;
    }
}

SceneObject* Build(std::string_view name) {
    // Prepare returns null for an unknown name without a word, so the report is made here. Broken
    // templates are reported by Prepare.
    if (!Exists(name)) DeveloperErrors::Report("There is no template \"" + std::string(name) + "\".");
    const Entry* entry = Prepare(name);
    return entry ? entry->builder->Build(std::string(name)) : nullptr;
}

}  // namespace

void Load() {
    // This also deletes the models, so pointers from Look end here.
    Entries().clear();
    for (const std::string& name : Resources::Names("templates")) {
        LoadText(*Resources::ReadText("templates", name), "templates/" + name + ".json");
    }
}

void LoadText(const std::string& text, const std::string& file) {
    Json all;
    try {
        all = ReadJson<Json>(text);
    } catch (const Json::parse_error& error) {
        DeveloperErrors::Report(file + ": " + error.what());
        return;
    }
    for (auto& [name, description] : all.items()) {
        // try_emplace leaves an existing entry untouched: the first file to use a name keeps it,
        // and the rest of the later file is still read.
        const auto [existing, isNew] = Entries().try_emplace(name);
        if (!isNew) {
            DeveloperErrors::Report(file + ": template \"" + name + "\" is already in " +
                                    existing->second.file);
            continue;
        }
        existing->second.description = std::move(description);
        existing->second.file = file;
    }
}

bool Exists(std::string_view name) {
    return Entries().contains(name);
}

std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (const auto& [name, entry] : Entries()) names.push_back(name);
    return names;
}

SceneObject* Create(std::string_view name, SceneObject* parent) {
    SceneObject* object = Build(name);
    if (object) TemplateBuilder::EnterWorld({object}, parent);
    return object;
}

SceneObject* CreateAt(std::string_view name, Vec3 position) {
    SceneObject* object = Build(name);
    if (!object) return nullptr;
    // Set before EnterWorld, so that the first hooks already see the final place. Without a
    // parent, local and world position are the same. The template's scale is kept.
    object->SetLocalRotation({});
    object->SetLocalPosition(position);
    TemplateBuilder::EnterWorld({object});
    return object;
}

SceneObject* CreateChild(std::string_view name, SceneObject& parent) {
    SceneObject* object = Build(name);
    if (!object) return nullptr;
    object->SetLocalRotation({});
    object->SetLocalPosition({});
    object->SetLocalScale({1, 1, 1});
    // Replaces layers that the template itself names, and comes before EnterWorld so that hooks
    // find the new layer.
    object->SetLayerOnAll(parent.Layer());
    TemplateBuilder::EnterWorld({object}, &parent);
    return object;
}

// For nodes that aren't templates themselves, such as a whole scene. The result is not kept.
Json Merge(const Json& node) {
    return MergeTemplate(node, Describe);
}

// An unknown name gives null without a report, unlike in the Create functions.
const SceneObject* Look(std::string_view name) {
    const Entry* entry = Prepare(name);
    return entry ? entry->model.get() : nullptr;
}

}  // namespace Quorlan::Engine::Templates
