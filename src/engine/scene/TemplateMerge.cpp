/*
 * Flattens a description until no node in it extends another. Resolve works out the base first,
 * lays the node's own words over it with MergeNode, and then resolves the children of the result.
 * Components merge field by field, children node by node and styles word by word; other values are
 * replaced whole.
 */
#include "engine/scene/TemplateMerge.h"

#include <nlohmann/json.hpp>

namespace Quorlan::Engine {

namespace {

using Describe = std::function<const Json*(const std::string&)>;

// Deeper than any real template; only one that extends itself gets here.
constexpr int k_deepest = 40;

/// The look of a text is changed word by word; a name alone is short for a map that says only that.
void MergeStyle(Json& into, const Json& from) {
    // "Title" changed by {"size": 3} becomes {"like": "Title", "size": 3}. A change that brings
    // its own "like" replaces the old style instead.
    if (into.is_string() && from.is_object()) into = Json{{"like", into}};
    if (!into.is_object() || !from.is_object() || from.contains("like")) {
        into = from;
        return;
    }
    into.update(from);
}

// A null on top replaces the whole component, which is how a template drops one that its base has.
void MergeFields(Json& into, const Json& from) {
    if (!into.is_object() || !from.is_object()) {
        into = from;
        return;
    }
    for (const auto& [key, value] : from.items()) {
        if (key == "style") {
            MergeStyle(into[key], value);
        } else {
            into[key] = value;
        }
    }
}

Json Resolve(const Json& node, const Describe& describe, int depth);

/// Lays a node's own words over what its base said.
void MergeNode(Json& into, const Json& from) {
    for (const auto& [key, value] : from.items()) {
        if (key == "components") {
            for (const auto& [type, fields] : value.items()) MergeFields(into["components"][type], fields);
        } else if (key == "children") {
            for (const auto& [name, child] : value.items()) {
                Json& existing = into["children"][name];
                // A child with its own "extends" replaces the base's child of that name entirely;
                // the two are not mixed.
                if (existing.is_object() && child.is_object() && !child.contains("extends")) {
                    MergeNode(existing, child);
                } else {
                    existing = child;
                }
            }
        } else if (key != "extends") {
            into[key] = value;
        }
    }
}

Json Resolve(const Json& node, const Describe& describe, int depth) {
    if (!node.is_object()) return node;
    // Steps to a base and steps down to a child both count. A template that extends itself climbs
    // to depth 41 and fails here instead of recursing without end.
    if (depth > k_deepest) throw FieldError("it extends itself");
    Json result = Json::object();
    if (const auto base = node.find("extends"); base != node.end()) {
        const Json* found = base->is_string() ? describe(base->get<std::string>()) : nullptr;
        if (!found) throw FieldError("it extends " + base->dump() + ", which does not exist");
        result = Resolve(*found, describe, depth + 1);
    }
    MergeNode(result, node);
    if (const auto children = result.find("children"); children != result.end()) {
        // Children the node added may still extend something. Those from the base are already
        // resolved, so a second pass changes nothing in them.
        for (auto& [name, child] : children->items()) child = Resolve(child, describe, depth + 1);
    }
    return result;
}

}  // namespace

Json MergeTemplate(const Json& node, const Describe& describe) {
    return Resolve(node, describe, 0);
}

}  // namespace Quorlan::Engine
