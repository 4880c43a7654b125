/*
 * Gives each Referable a slot in one shared table, so that a handle is just an index and a
 * generation which can be checked even after its target is gone. The constructor takes a slot,
 * ForgetHandles ends its generation and frees it for reuse, and Find answers only when both
 * numbers still match.
 */
#include "engine/scene/Handle.h"

#include <vector>

namespace Quorlan::Engine {

namespace {

struct Slot {
    Referable* target = nullptr;
    std::uint32_t generation = 1;
};

struct SlotTable {
    std::vector<Slot> slots{1};  // slot 0 is what an empty handle names
    std::vector<std::uint32_t> free;
    std::int64_t made = 0;
};

// Never destroyed: objects held by other statics may go after it would.
SlotTable& Table() {
    static SlotTable& table = *new SlotTable;
    return table;
}

}  // namespace

Referable::Referable() {
    SlotTable& table = Table();
    m_instanceId = ++table.made;
    if (table.free.empty()) {
        m_index = static_cast<std::uint32_t>(table.slots.size());
        table.slots.emplace_back();
    } else {
        m_index = table.free.back();
        table.free.pop_back();
    }
    table.slots[m_index].target = this;
    m_generation = table.slots[m_index].generation;
}

Referable::~Referable() {
    ForgetHandles();
}

void Referable::ForgetHandles() {
    Slot& slot = Table().slots[m_index];
    // The destructor calls this again after an explicit call. By then the slot may belong to
    // another object, and must not be cleared or freed twice.
    if (slot.generation != m_generation) return;
    slot.target = nullptr;
    ++slot.generation;
    Table().free.push_back(m_index);
}

Referable* Referable::Find(std::uint32_t index, std::uint32_t generation) {
    const Slot& slot = Table().slots[index];
    return slot.generation == generation ? slot.target : nullptr;
}

}  // namespace Quorlan::Engine
