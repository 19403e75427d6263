#pragma once

#include "engine/draw/SpriteBatch.h"
#include "engine/input/Touch.h"
#include "game/legacy/streets/MapDecor.h"

class SpeBuildRole;

/// A building of the old city that has no level, and leads to one feature. This is what they all share; what each shows and
/// does is its `SpeBuildRole`.
class SpeBuild : public MapDecor {
public:
    /// Besides these, each big tile that is still to be cleared has one, with the tile's id.
    enum Id : int {
        Flag = 9990001,
        ActivityBoard,
        GoldMine,
        Mail,
        Tavern,
        ChristmasTree,
        ComingSoon,
        Merchant,
        Ship,
        Lottery,
        Cargo,
        Brotherhood,
        SignInTent,
        DragonHall,
    };

    static SpeBuild* create(int id) { return engine::make<SpeBuild>(id); }
    explicit SpeBuild(int id);
    ~SpeBuild() override;

    /// Places the building, and puts what floats above it into the layer. Pictures that blend as `blendBatch` does go there, if
    /// there is one.
    void setNamePos(int x, int y, engine::Node* layer, engine::Node* batch, int z, engine::SpriteBatch* blendBatch = nullptr);
    void onBuildDelete() override;
    /// Clears a big tile away.
    void onPlayUnlock();
    /// Plays one of the ship's animations, by its name. An empty name stands for the one that the month cards call for.
    void updateShipState(const std::string& state);

    // The scene offers a finished tap to `onTouchBegan`, and hands it to `onTouchEnded` if it is taken.
    bool onTouchBegan(const engine::Touch* touch);
    void onTouchEnded(const engine::Touch* touch);

    int getId() const { return m_id; }
    /// Whether it is a big tile that the castle's level allows to clear.
    bool isOpen() const { return m_open; }
    engine::Node* getGuideNode() const { return m_guideNode; }
    /// On the map: where the camera looks when a big tile is opened.
    engine::Vec2 signPlace() const { return origin() + m_signNode->getPosition(); }
    void play(std::string_view timeline);

    // Nodes over the building's middle, from the back to the front
    engine::Node* stateNode() const { return m_stateNode; }
    engine::Node* nameNode() const { return m_nameNode; }
    engine::Node* bubbleNode() const { return m_bubbleNode; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void movePictures(engine::Node* batch, int z, engine::SpriteBatch* blendBatch);

    int m_id;
    bool m_open = false;
    CCSafeObject<SpeBuildRole> m_role;
    CCSafeObject<engine::Node> m_touchNode, m_signNode, m_guideNode;
    CCSafeObject<engine::Node> m_stateNode = Node::create(), m_nameNode = Node::create(), m_bubbleNode = Node::create();
};
