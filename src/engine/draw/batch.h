// Collects triangles until the texture or the clip changes.
#pragma once
#include <vector>

#include "engine/draw/device.h"

namespace engine {

class Batch {
public:
    explicit Batch(DrawDevice& device) : device_(device) {}

    // What the next triangles are drawn with, and how many corners they have at most.
    void Use(DrawDevice::Texture texture, const PixelRect& clip, size_t corners) {
        if (texture == texture_ && clip == clip_ && vertices_.size() + corners <= kMostVertices) return;
        Flush();
        texture_ = texture;
        clip_ = clip;
    }

    uint16_t AddVertex(const Vertex& vertex) {
        vertices_.push_back(vertex);
        return static_cast<uint16_t>(vertices_.size() - 1);
    }
    void AddTriangle(uint16_t a, uint16_t b, uint16_t c) { triangles_.insert(triangles_.end(), {a, b, c}); }

    // Corners in their order around.
    void AddQuad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d) {
        const uint16_t first = AddVertex(a);
        AddVertex(b);
        AddVertex(c);
        AddVertex(d);
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }

    void Flush() {
        if (!triangles_.empty()) device_.Draw(texture_, vertices_, triangles_, clip_);
        vertices_.clear();
        triangles_.clear();
    }

private:
    static constexpr size_t kMostVertices = 65536;  // indices have 16 bits

    DrawDevice& device_;
    DrawDevice::Texture texture_ = 0;
    PixelRect clip_;
    std::vector<Vertex> vertices_;
    std::vector<uint16_t> triangles_;
};

}  // namespace engine
