#pragma once

/// A piece of research or a type of building and the level that it has to have, which the tables put into one number.
struct NeededLevel {
    int id, level;

    static NeededLevel ofResearch(int packed) { return {packed - packed % 100, packed % 100}; }
    static NeededLevel ofBuilding(int packed) { return {packed - packed % 1000, packed % 1000}; }
};
