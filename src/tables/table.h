#pragma once
// The one mechanism behind all configuration tables. content/tables/Name.tsv has the column names in its
// first line, then a row a line, cells separated by tabs. A list cell is a JSON array. Rows keep their order:
// the position of a row is its identity in saved progress.
//
// A row turns into a struct by the names of its members, so a loader is one line:
//
//     struct GachaEntity { std::vector<float> Wooden; };
//     MEMBERS(GachaEntity, Wooden)
//     LoadTable("Gacha", List);
//     LoadTable("Rarity", Dictionary, &RarityEntity::Rarity);
#include <concepts>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>

#include "core/fields.h"
#include "platform/dictionary.h"

namespace cells {
bool ReadBool(std::string_view text);
std::vector<std::string> ReadList(std::string_view text);  // an empty cell is an empty list
[[noreturn]] void Refuse(std::string_view text, std::string_view what);

template <class T>
struct Item {};
template <class T>
struct Item<std::vector<T>> {
    using InList = T;
};
template <class T>
struct Item<std::optional<T>> {
    using InOptional = T;
};
}  // namespace cells

// Numbers, bool, text, enumerations by name or number, lists of these, optional values (none for an empty
// cell) and every type that can be made from a text: rewards, prices, tasks, skills.
template <class T>
T ReadCell(std::string_view text) {
    if constexpr (requires { typename cells::Item<T>::InList; }) {
        T list;
        for (const std::string& item : cells::ReadList(text))
            list.push_back(ReadCell<typename T::value_type>(item));
        return list;
    } else if constexpr (requires { typename cells::Item<T>::InOptional; }) {
        return text.empty() ? T{} : T{ReadCell<typename T::value_type>(text)};
    } else if constexpr (DescribedEnum<T>) {
        return ReadEnum<T>(text);
    } else if constexpr (std::same_as<T, bool>) {
        return cells::ReadBool(text);
    } else if constexpr (std::is_arithmetic_v<T>) {
        if (auto number = ReadNumber<T>(text)) return *number;
        cells::Refuse(text, std::is_integral_v<T> ? "is no whole number" : "is no number");
    } else {
        return T(text);
    }
}

class Table;

class Row {
  public:
    Row(const Table& table, int position) : table(&table), position(position) {}

    int Position() const { return position; }
    template <class T>
    T Get(std::string_view column) const {
        std::string_view text = Text(column);
        try {
            return ReadCell<T>(text);
        } catch (const std::invalid_argument& error) {
            throw std::invalid_argument("column " + std::string(column) + ": " + error.what());
        }
    }
    // Every listed member from the column of its name.
    template <Described T>
    void Fill(T& entity) const {
        ForEachMember<T>([&](std::string_view name, auto member) {
            entity.*member = Get<std::remove_cvref_t<decltype(entity.*member)>>(name);
        });
    }
    // A type whose members differ from the columns has a constructor that takes a row.
    template <class T>
    T As() const {
        if constexpr (std::constructible_from<T, const Row&>) {
            return T(*this);
        } else {
            T entity;
            Fill(entity);
            return entity;
        }
    }

  private:
    std::string_view Text(std::string_view column) const;

    const Table* table;
    int position;
};

class Table {
  public:
    // Reads the whole file. Throws one clear sentence when it is missing.
    explicit Table(std::string_view name);
    Table(const Table&) = delete;

    int CountEntities() const { return static_cast<int>(rows.size()); }
    Row GetEntity(int index) const;
    // By the column "name".
    std::optional<Row> GetEntity(std::string_view entityName) const;
    // In stored order. When the action throws std::invalid_argument, as reading a broken cell does, that row
    // is logged with table, line and column, and the next one follows.
    void ForEachEntity(const std::function<void(const Row&)>& action) const;

    static inline std::string Folder = "content/tables/";

  private:
    friend Row;
    struct Line {
        int Number;  // in the file, from 1
        std::vector<std::string_view> Cells;
    };
    void Report(const Line& line, std::string_view what) const;

    std::string name, text;
    std::vector<std::string_view> columns;
    std::vector<Line> rows;
};

// Adds under a key that must be new: the first row of a key stands.
template <class K, class V>
V& AddRow(Dictionary<K, V>& dictionary, const std::type_identity_t<K>& key, V entity) {
    if (!dictionary.Add(key, std::move(entity))) throw std::invalid_argument("its key is there already");
    return *dictionary.Find(key);
}

template <class V>
void LoadTable(std::string_view name, std::vector<V>& into) {
    Table(name).ForEachEntity([&](const Row& row) { into.push_back(row.As<V>()); });
}
// The key is a member of the entity or a function of it.
template <class K, class V, class Key>
void LoadTable(std::string_view name, Dictionary<K, V>& into, Key key) {
    Table(name).ForEachEntity([&](const Row& row) {
        V entity = row.As<V>();
        K own = std::invoke(key, entity);
        AddRow(into, own, std::move(entity));
    });
}
