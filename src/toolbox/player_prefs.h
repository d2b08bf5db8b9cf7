/*
 * Reads and writes typed values in the key-value store. Each access by key goes through Prefix,
 * and the richer types are built on the simple ones: bool on int, dates, vectors and colors on
 * text, and rotations on a vector of angles. A getter must therefore match the format its setter
 * wrote.
 */
#pragma once
// More kinds of values in the program's store, under keys that begin with the program's name. A key that is
// missing answers the default.
#include <cstdio>
#include <string>

#include "platform/datetime.h"
#include "platform/devices/store.h"
#include "platform/drawing/hex.h"
#include "toolbox/texts.h"
#include "toolbox/vectors.h"

namespace foundation::PlayerPrefsUtils {
// Part of each stored key: once it changes, values saved under the former name are no longer
// found.
inline std::string ProductName = "Zestoria";

inline std::string Prefix(const std::string& key) {
    // With the name "Game" the key "coins" becomes "Game.coins"; an empty name leaves the key
    // bare, without a dot.
    return ProductName.empty() ? key : ProductName + "." + key;
}
inline bool HasKey(const std::string& key) {
    return Store::Has(Prefix(key));
}
inline void DeleteKey(const std::string& key) {
    Store::Remove(Prefix(key));
}
inline void DeleteAll() {  // whatever else the store holds, too
    Store::EraseAll();
}

inline int GetInt(const std::string& key, int otherwise = 0) {
    return static_cast<int>(Store::GetInt(Prefix(key), otherwise));
}
inline void SetInt(const std::string& key, int value) {
    Store::Set(Prefix(key), value);
}
inline bool GetBool(const std::string& key, bool otherwise = false) {
    // Stored as an int, and only 1 reads as true. The default takes the same way, as 1 or 0.
    return GetInt(key, otherwise) == 1;
}
inline void SetBool(const std::string& key, bool value) {
    SetInt(key, value);
}
inline float GetFloat(const std::string& key, float otherwise = 0) {
    return static_cast<float>(Store::GetFloat(Prefix(key), otherwise));
}
inline void SetFloat(const std::string& key, float value) {
    Store::Set(Prefix(key), double{value});
}
inline std::string GetString(const std::string& key, const std::string& otherwise = {}) {
    return Store::GetText(Prefix(key), otherwise);
}
inline void SetString(const std::string& key, const std::string& value) {
    Store::Set(Prefix(key), value);
}

// "12/31/2026 23:59:59"
inline std::string ToString(DateTime time) {
    auto [year, month, day, hour, minute, second] = time.Split();
    char text[80];
    std::snprintf(text, sizeof(text), "%02d/%02d/%04d %02d:%02d:%02d", month, day, year, hour, minute,
                  second);
    return text;
}
inline DateTime GetDateTime(const std::string& key, DateTime otherwise = {}) {
    std::string text = GetString(key);
    int year, month, day, hour, minute, second;
    // All six fields must be read; a missing key gives empty text and so ends here, too.
    if (std::sscanf(text.c_str(), "%2d/%2d/%4d %2d:%2d:%2d", &month, &day, &year, &hour, &minute, &second) !=
        6)
        return otherwise;
    DateTime time{DateTime::Utc(year, month, day, hour, minute, second).Ticks};
    // Printing the time again must give exactly the stored text. That also turns down trailing
    // characters and missing zeros: "1/2/2026 3:04:05" would print as "01/02/2026 03:04:05" and so
    // answers the default.
    return ToString(time) == text ? time : otherwise;  // there is no 31st of February
}
inline void SetDateTime(const std::string& key, DateTime value) {
    // The text ends at whole seconds, so anything finer is lost.
    SetString(key, ToString(value));
}
inline Vec2 GetVector2(const std::string& key, Vec2 otherwise = {}) {
    std::string text = GetString(key);
    // Empty text stands for a missing key, so the default is returned without parsing. The other
    // vectors and the color do the same.
    return text.empty() ? otherwise : ToVector2(text);
}
inline void SetVector2(const std::string& key, Vec2 value) {
    // Qualified because the ToString for dates in this namespace hides the outer ones from plain
    // lookup.
    SetString(key, foundation::ToString(value));
}
inline Vector3 GetVector3(const std::string& key, const Vector3& otherwise = {}) {
    std::string text = GetString(key);
    return text.empty() ? otherwise : ToVector3(text);
}
inline void SetVector3(const std::string& key, const Vector3& value) {
    SetString(key, foundation::ToString(value));
}
inline Vector4 GetVector4(const std::string& key, const Vector4& otherwise = {}) {
    std::string text = GetString(key);
    return text.empty() ? otherwise : ToVector4(text);
}
inline void SetVector4(const std::string& key, const Vector4& value) {
    SetString(key, foundation::ToString(value));
}
inline Quaternion GetQuaternion(const std::string& key, const Quaternion& otherwise = {}) {
    // The default is turned into angles and back as well, so it may come back slightly rounded.
    return Quaternion::Euler(GetVector3(key, otherwise.EulerAngles()));
}
inline void SetQuaternion(const std::string& key, const Quaternion& value) {
    SetVector3(key, value.EulerAngles());
}
inline Color GetColor(const std::string& key, Color otherwise = {}) {
    std::string text = GetString(key);
    return text.empty() ? otherwise : ToColor(text);
}
inline void SetColor(const std::string& key, Color value) {
    char alpha[3];
    // Two hex digits and the closing zero fill the buffer. The leading zero keeps the length
    // fixed: an alpha of 10 is written as "0A", 255 as "FF".
    std::snprintf(alpha, sizeof(alpha), "%02X", value.a);
    SetString(key, ToHex(value) + alpha);
}
}  // namespace foundation::PlayerPrefsUtils
