#pragma once
// The rows of a table for whoever wants to find some of them:
//
//     using DB_Dish = RowsOf<"Dish">;
//     auto rare = DB_Dish::FindEntities([](const Row& row) { return row.Get<int>("Diamond") > 5; });
#include <algorithm>

#include "tables/table.h"

template <size_t size>
struct TableName {
    char Text[size];
    constexpr TableName(const char (&text)[size]) { std::ranges::copy(text, Text); }
};

template <TableName name>
struct RowsOf {
    using Filter = std::function<bool(const Row&)>;
    using Less = std::function<bool(const Row&, const Row&)>;

    static constexpr std::string_view Name = name.Text;

    static const Table& MetaDefault() {
        static const Table table(name.Text);
        return table;
    }
    static int CountEntities() { return MetaDefault().CountEntities(); }
    static Row GetEntity(int index) { return MetaDefault().GetEntity(index); }
    static std::optional<Row> GetEntity(std::string_view entityName) {
        return MetaDefault().GetEntity(entityName);
    }
    // Answers all rows without a filter, and as they are stored without an order.
    static std::vector<Row> FindEntities(const Filter& filter = {}, const Less& sort = {}) {
        std::vector<Row> rows;
        MetaDefault().ForEachEntity([&](const Row& row) {
            if (!filter || filter(row)) rows.push_back(row);
        });
        if (sort) std::ranges::stable_sort(rows, sort);
        return rows;
    }
    static std::optional<Row> FindEntity(const Filter& filter = {}) {
        const std::vector<Row> rows = FindEntities(filter);
        return rows.empty() ? std::nullopt : std::optional(rows.front());
    }
    static void ForEachEntity(const std::function<void(const Row&)>& action, const Filter& filter = {},
                              const Less& sort = {}) {
        for (const Row& row : FindEntities(filter, sort)) action(row);
    }
};
