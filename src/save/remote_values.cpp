/*
 * Holds the tuning values declared in a folder of YAML files, with overrides laid over their
 * defaults. Load builds the one shared blueprint and then enters what the store has kept. Each
 * override goes through ConfigBlueprint::Set, which checks it against the declared type, so rows
 * from the store pass the same test as new values. Reading looks among the overrides first, then
 * the defaults.
 */
#include "save/remote_values.h"

#include <yaml-cpp/yaml.h>

#include <climits>
#include <cmath>

#include "core/fields.h"
#include "core/json.h"
#include "platform/devices/documents.h"
#include "platform/devices/store.h"
#include "platform/log.h"

namespace {
ConfigBlueprint blueprint;

ConfigData Declared(const YAML::Node& value) {
    const IConfigValue written{value.Scalar()};
    // yaml-cpp gives a plain scalar the tag "?", so a value with another tag is quoted or tagged
    // and stays text.
    if (value.Tag() != "?") return {ValueType::String, written};  // it has quotes
    // Asks for an int directly, because Is(Int) reads through double and would also take 1.0,
    // which is to be a Float.
    if (ReadNumber<int>(written.String)) return {ValueType::Int, written};
    for (ValueType type : {ValueType::Float, ValueType::Boolean})
        if (written.Is(type)) return {type, written};
    return {ValueType::String, written};
}
}  // namespace

// --- One value.

std::optional<int> IConfigValue::Int() const {
    const auto value = ReadNumber<double>(String);  // a server may write 1.0
    // Cuts off the fraction, so 1.9 gives 1. The bound keeps the cast defined; NaN fails the
    // comparison and gives none.
    return value && std::abs(*value) < INT_MAX ? std::optional(static_cast<int>(*value)) : std::nullopt;
}
std::optional<float> IConfigValue::Float() const {
    return ReadNumber<float>(String);
}
std::optional<bool> IConfigValue::Boolean() const {
    if (String != "true" && String != "false") return std::nullopt;
    return String == "true";
}
bool IConfigValue::Is(ValueType type) const {
    return type == ValueType::String || (type == ValueType::Int && Int()) ||
           (type == ValueType::Float && Float()) || (type == ValueType::Boolean && Boolean());
}

// --- All of them.

IConfigValue ConfigBlueprint::GetValue(const std::string& name) const {
    if (auto value = values.find(name); value != values.end()) return value->second;
    auto config = Configs.find(name);
    return config == Configs.end() ? IConfigValue() : config->second.DefaultValue;
}

bool ConfigBlueprint::Set(const std::string& name, const std::string& value) {
    auto config = Configs.find(name);
    // A name that is not declared has no type to break and is taken with any text.
    const bool fits = config == Configs.end() || IConfigValue{value}.Is(config->second.Type);
    if (fits)
        values[name] = {value};
    else
        Log::Error("The value of " + name + " is not of the type " +
                   std::string(EnumName(config->second.Type)) + ": " + value);
    return fits;
}

void ConfigLocalCache::Cache(const ConfigBlueprint& blueprint, const std::string& name) {
    const auto config = blueprint.Configs.find(name);
    if (config == blueprint.Configs.end()) return;
    const IConfigValue value = blueprint.GetValue(name);
    switch (config->second.Type) {
        case ValueType::Int:
            // Keep calls this after Set has accepted the value, so the optional is filled.
            return Store::Set(name, *value.Int());
        case ValueType::Float:
            return Store::Set(name, static_cast<double>(*value.Float()));
        case ValueType::Boolean:
            // Stored as a number; Load takes 1 for true and any other for false.
            return Store::Set(name, *value.Boolean() ? 1 : 0);
        case ValueType::String:
            return Store::Set(name, value.String);
    }
}

void ConfigLocalCache::Load(ConfigBlueprint& blueprint) {
    for (const auto& [name, config] : blueprint.Configs) {
        const IConfigValue& usual = config.DefaultValue;
        // Without a row the name stays out of the overrides and follows its default.
        if (!Store::Has(name)) continue;
        if (config.Type == ValueType::String) blueprint.Set(name, Store::GetText(name, usual.String));
        if (config.Type == ValueType::Int)
            blueprint.Set(name, std::to_string(Store::GetInt(name, *usual.Int())));
        if (config.Type == ValueType::Float)
            blueprint.Set(name, Json::NumberText(Store::GetFloat(name, *usual.Float())));
        if (config.Type == ValueType::Boolean)
            blueprint.Set(name, Store::GetInt(name, *usual.Boolean()) == 1 ? "true" : "false");
    }
}

void RemoteValues::Load() {
    std::map<std::string, ConfigData> configs;
    ReadFolder(Folder, "remote values", [&](const std::string&, const YAML::Node& document) {
        for (const auto& line : document) configs[line.first.as<std::string>()] = Declared(line.second);
    });
    // Replaces the overrides too, so values that were only Set for this run are gone.
    blueprint = ConfigBlueprint(std::move(configs));
    if (Store::IsOpen()) ConfigLocalCache::Load(blueprint);
}

std::vector<std::string> RemoteValues::Names() {
    std::vector<std::string> names;
    for (const auto& [name, config] : blueprint.Configs) names.push_back(name);
    return names;
}

std::string RemoteValues::Get(const std::string& name) {
    return blueprint.GetValue(name).String;
}

void RemoteValues::Set(const std::string& name, const std::string& value) {
    blueprint.Set(name, value);
}

void RemoteValues::Keep(const std::string& name, const std::string& value) {
    // A refused value reaches neither the run nor the store. An undeclared name holds for this run
    // only, as Cache passes it over.
    if (blueprint.Set(name, value)) ConfigLocalCache::Cache(blueprint, name);
}

void RemoteValues::Forget(const std::string& name) {
    // Both have to go: a row left behind would bring the value back with the next Load.
    blueprint.Reset(name);
    Store::Remove(name);
}
