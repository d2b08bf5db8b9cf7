#pragma once
// The game's data: configuration tables, tuning values, and the player's records, which save/ defines.
class DatabaseManager;
class DataliveManager;
class DatasaveManager;

struct DataManager {
    // Reads all three, at the start and after an account is deleted. Throws one clear sentence when that
    // can't be done. Stands in save/.
    static void Init();

    static inline const DatabaseManager* Base = nullptr;
    static inline const DataliveManager* Live = nullptr;
    static inline DatasaveManager* Save = nullptr;
};
