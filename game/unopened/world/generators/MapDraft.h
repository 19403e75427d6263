#pragma once

#include "engine/base/Geometry.h"

#include <functional>
#include <set>
#include <string>
#include <vector>

/// A square map that a developer's tool is working on: the numbers of its pictures, by tile index from 1.
class MapDraft {
public:
    static constexpr int lastGrass = 4;  // the ground from 1 to here is plain

    /// (1, 1) and 0 outside the map.
    engine::Vec2 getPointByIndex(int index) const;
    int getIndexByPoint(engine::Vec2 point) const;
    int getTileCount() const { return m_side * m_side; }

    std::vector<int> ground, decoration;

protected:
    enum class Writing { Append, Overwrite };

    explicit MapDraft(std::string folder) : m_folder(std::move(folder)) {}

    static int chance(int limit);
    void resize(int side, int groundValue);
    void sowGrass();
    /// Calls back with random tiles of each block of 60 by 60, as often as `count` says for the block.
    void scatter(const std::function<int()>& count, const std::function<void(int index)>& visit) const;
    std::set<int> growPatches() const;
    /// Gives the cells around a patch the pictures of their corners, from `base` on. Returns the cells that lie wholly in it.
    std::vector<int> addTileFourCells(const std::set<int>& patch, int base);

    /// Copies a map file of the folder with these values in its first and second layer; null leaves a layer as it is.
    bool write(const std::string& from, const std::string& to, const std::vector<int>* first, const std::vector<int>* second,
               Writing writing) const;
    /// The values of each layer of a map file.
    std::vector<std::vector<int>> read(const std::string& file) const;

    int m_side = 0;

private:
    bool canJoin(int index, const std::set<int>& patch, const std::set<int>& earlier) const;

    std::string m_folder;  // with a "/" at its end
};
