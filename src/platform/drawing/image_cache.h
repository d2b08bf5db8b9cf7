#pragma once
// All pictures that are costly to make, each found again by the bytes that describe it. When they take more
// than the limit, those not drawn for the longest time go.
#include <algorithm>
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
    // Null when it is still to be made and the frame's patience is over.
    template <class Make>
    const Bitmap* FindOrMake(const ImageKey& key, Make&& make) {
        if (const Bitmap* found = Find(key)) return found;
        if (!MayMake()) return nullptr;
        const auto start = std::chrono::steady_clock::now();
        Bitmap& made = Keep(key, make());
        made.Finish();
        CountSince(start);
        return &made;
    }
    // Whether the frame has the patience for one more; if not, something has to wait.
    bool MayMake() { return complete = complete && std::chrono::duration<double>(making).count() < patience; }
    void CountSince(std::chrono::steady_clock::time_point start) {
        making += std::chrono::steady_clock::now() - start;
    }
    // This frame makes no more images once they have taken so many seconds.
    void SetPatience(double seconds) { patience = seconds; }
    bool Complete() const { return complete; }  // nothing of the frame had to wait
    bool Waited() const { return waited; }      // something of the last one had to
    void EndFrame();
    void Clear();
    size_t Bytes() const { return bytes; }

    // A window and the restaurant under it must fit, or they throw each other out.
    void SetFrame(size_t pixels) { limit = std::max<size_t>(64u << 20, pixels * sizeof(Pixel) * 16); }

  private:
    struct Entry {
        Bitmap Picture;
        uint32_t LastUsed = 0;
    };
    std::unordered_map<std::string, Entry> entries;
    size_t bytes = 0, limit = 64u << 20;
    uint32_t frame = 0;
    std::chrono::steady_clock::duration making{};  // what this frame's new images have taken so far
    double patience = 1e9;
    bool complete = true, waited = false;
};
