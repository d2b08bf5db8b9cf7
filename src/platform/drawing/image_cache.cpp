/*
 * Stores finished pictures in a map under the bytes of their key, each stamped with the frame that
 * last asked for it. EndFrame closes a frame: it renews the time budget and, above the limit,
 * evicts by stamp. A pointer from Find or Keep stays valid until then or until Clear.
 */
#include "platform/drawing/image_cache.h"

#include <algorithm>
#include <utility>

namespace {
size_t SizeOf(const Bitmap& image) {
    return image.Pixels.size() * sizeof(Pixel);
}
}  // namespace

ImageCache& ImageCache::Get() {
    static ImageCache cache;
    return cache;
}

Bitmap* ImageCache::Find(const ImageKey& key) {
    auto found = entries.find(key.Bytes());
    if (found == entries.end()) return nullptr;
    found->second.LastUsed = frame;
    return &found->second.Picture;
}

Bitmap& ImageCache::Keep(const ImageKey& key, Bitmap image) {
    Entry& entry = entries[key.Bytes()];
    // The size of a replaced picture comes off; a negative difference wraps in size_t and still
    // sums correctly.
    bytes += SizeOf(image) - SizeOf(entry.Picture);
    entry = {std::move(image), frame};
    return entry.Picture;
}

void ImageCache::EndFrame() {
    frame++;
    making = {};
    patience = 1e9;
    waited = !std::exchange(complete, true);
    if (bytes <= limit) return;
    std::vector<decltype(entries)::iterator> byAge;
    for (auto entry = entries.begin(); entry != entries.end(); ++entry) byAge.push_back(entry);
    std::sort(byAge.begin(), byAge.end(),
              [](auto a, auto b) { return a->second.LastUsed < b->second.LastUsed; });
    // A quarter at once, so that this is rare. What the last frame showed stays.
    for (auto entry : byAge) {
        // The counter has already advanced: a picture used at 7 stays when frame is 8.
        if (bytes <= limit * 3 / 4 || entry->second.LastUsed + 1 >= frame) break;
        bytes -= SizeOf(entry->second.Picture);
        entries.erase(entry);
    }
}

void ImageCache::Clear() {
    entries.clear();
    bytes = 0;
}
