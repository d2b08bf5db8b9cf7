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
#include <functional>

#include "platform/dictionary.h"
#include "tables/read_cell.h"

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
    // Looks in the column "name"; none, too, in a table without it.
    std::optional<Row> GetEntity(std::string_view entityName) const;
    // Goes in stored order. When the action throws std::invalid_argument, as reading a broken cell does, that
    // row is logged with table, line and column, and the next one follows.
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

// Adds what the row describes under a key, which is a member of the entity or a function of it. The first row
// of a key stands.
template <class K, class V, class Key>
void AddRow(Dictionary<K, V>& dictionary, const Row& row, Key key) {
    V entity = row.As<V>();
    K own = std::invoke(key, entity);
    if (!dictionary.Add(own, std::move(entity))) throw std::invalid_argument("its key is there already");
}

template <class V>
void LoadTable(std::string_view name, std::vector<V>& into) {
    Table(name).ForEachEntity([&](const Row& row) { into.push_back(row.As<V>()); });
}
template <class K, class V, class Key>
void LoadTable(std::string_view name, Dictionary<K, V>& into, Key key) {
    Table(name).ForEachEntity([&](const Row& row) { AddRow(into, row, key); });
}
