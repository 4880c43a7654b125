#include "framework/context/Context.h"

#include "engine/core/StaticState.h"

namespace Quorlan::Framework {

namespace {

const StaticState::Registration s_resetContexts(StaticState::Lifetime::Process, "contexts", Context::Destroy);

}  // namespace

Context& Context::GetInstance() {
    static Context context;
    return context;
}

void Context::Destroy() {
    GetInstance().m_contextMap.clear();
}

bool Context::CreateContext(const std::string& name, bool overwrite) {
    if (name.empty()) return true;
    const auto [place, isNew] = m_contextMap.try_emplace(name, name);
    if (!isNew && overwrite) place->second.Clear();
    return true;
}

std::any Context::GetData(const std::string& contextName, const std::string& key) const {
    const std::any* value = Find(contextName, key);
    return value ? *value : std::any{};
}

bool Context::PutData(const std::string& contextName, const std::string& key, std::any value, bool update) {
    // A literal would be stored as a pointer, and no reader looks for one.
    if (const char* const* literal = std::any_cast<const char*>(&value)) value = std::string(*literal);
    const auto context = m_contextMap.find(contextName);
    if (context != m_contextMap.end() && !key.empty()) context->second.Put(key, std::move(value), update);
    return false;
}

void Context::RemoveData(const std::string& contextName, const std::string& key) {
    const auto context = m_contextMap.find(contextName);
    if (context != m_contextMap.end()) context->second.Remove(key);
}

const std::any* Context::Find(const std::string& contextName, const std::string& key) const {
    const auto context = m_contextMap.find(contextName);
    return context == m_contextMap.end() ? nullptr : context->second.Find(key);
}

ContextDataBuilder& ContextDataBuilder::PutData(const std::string& key, std::any value, bool update) {
    Context::GetInstance().PutData(m_contextName, key, std::move(value), update);
    return *this;
}

ContextDataBuilder& ContextDataBuilder::RemoveData(const std::string& key) {
    Context::GetInstance().RemoveData(m_contextName, key);
    return *this;
}

ContextDataBuilder ContextBuilder::BeginContext(const std::string& name) {
    Context::GetInstance().CreateContext(name);
    return ContextDataBuilder(name);
}

}  // namespace Quorlan::Framework
