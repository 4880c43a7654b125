#pragma once

#include <vector>

namespace Quorlan::Velmora {

class Monster;

/// Merging like dragons from the dragon book, wherever in the camp they are.
namespace DragonMerging {

/// How many would merge with this one: 5, 3, or 0 when it can't, or lacks company.
int CountFor(const Monster* dragon);
/// It and others of its kind in the order in which they came, exactly as many as merge; empty when too few
/// can.
std::vector<Monster*> FindGroup(Monster* dragon);
/// Calls them out of their homes and merges them at the first one's place, or in the middle of the view if
/// that is out of sight. False when nothing merges; all are free then.
bool Merge(const std::vector<Monster*>& group);

}  // namespace DragonMerging

}  // namespace Quorlan::Velmora
