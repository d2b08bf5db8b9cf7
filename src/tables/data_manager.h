#pragma once
// The game's data: configuration tables, tuning values, and the player's records, which save/ defines.
class DatabaseManager;
class DataliveManager;
class DatasaveManager;

struct DataManager {
    static inline const DatabaseManager* Base = nullptr;
    static inline const DataliveManager* Live = nullptr;
    static inline DatasaveManager* Save = nullptr;
};
