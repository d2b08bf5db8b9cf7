#pragma once
// All pictures that are costly to make, each found again by the bytes that describe it. When they take more
// than the limit, those not drawn for the longest time go.
#include <chrono>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>

#include "platform/drawing/pixels.h"

// Describes a picture: its kind, and every value it depends on.
class ImageKey {
  public:
    explicit ImageKey(char kind) : bytes(1, kind) {}
    template <class T>
    requires(std::has_unique_object_representations_v<T> ||
             std::is_floating_point_v<T>) ImageKey& With(const T& value) {
        bytes.append(reinterpret_cast<const char*>(&value), sizeof(value));
        return *this;
    }
    ImageKey& With(std::string_view text) {
        bytes.append(text).push_back('\0');
        return *this;
    }
    const std::string& Bytes() const { return bytes; }

  private:
    std::string bytes;
};

class ImageCache {
  public:
    static ImageCache& Get();

    // Null when it has to be made. Images stay where they are until the frame ends.
    Bitmap* Find(const ImageKey& key);
    Bitmap& Keep(const ImageKey& key, Bitmap image);
    template <class Make>
    Bitmap& FindOrMake(const ImageKey& key, Make&& make) {
        if (Bitmap* found = Find(key)) return *found;
        auto start = std::chrono::steady_clock::now();
        Bitmap& made = Keep(key, make());
        making += std::chrono::steady_clock::now() - start;
        return made;
    }
    // Seconds that this frame's new images have taken so far.
    double Making() const { return std::chrono::duration<double>(making).count(); }
    void EndFrame();
    void Clear();
    size_t Bytes() const { return bytes; }

    static constexpr size_t Limit = 64u << 20;

  private:
    struct Entry {
        Bitmap Picture;
        uint32_t LastUsed = 0;
    };
    std::unordered_map<std::string, Entry> entries;
    size_t bytes = 0;
    uint32_t frame = 0;
    std::chrono::steady_clock::duration making{};
};
