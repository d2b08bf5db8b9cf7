#pragma once
// The tables that DatabaseManager reads at the start. Most of them are one file, whose rows are found by a
// column or by their position:
//
//     using DB_Vip = RowsOf<"Vip">;
//     using VipTable = KeyedTable<DB_Vip, VipEntity, &VipEntity::Type>;
//
//     using DB_Helper = RowsOf<"Helper">;
//     using HelperTable = ListTable<DB_Helper, HelperEntity>;
#include "tables/rows.h"

struct IDataTable {
    virtual ~IDataTable() = default;
    virtual void GetDatabase() = 0;
};

// The key is a member of the entity or a function of it.
template <class Rows, class V, auto key>
struct KeyedTable : IDataTable {
    ::Dictionary<std::remove_cvref_t<std::invoke_result_t<decltype(key), V&>>, V> Dictionary;

    void GetDatabase() override { LoadTable(Rows::Name, Dictionary, key); }
};
template <class Rows, class V>
struct ListTable : IDataTable {
    std::vector<V> List;

    void GetDatabase() override { LoadTable(Rows::Name, List); }
};
