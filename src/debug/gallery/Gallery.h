#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"

class BallPicture;
class Toggle;

// Everything that the game draws, side by side on a few pages: every widget, every ball, every effect.
class Gallery : public Component {
public:
    void Open();
    void Close();

    FIELDS(_sheet, _tabs, _pages, _wall, _ball)
    METHODS(Open, Close)

protected:
    void Start() override;

private:
    void ShowPage(std::size_t page);
    void FillWall();

    Link<SceneObject> _sheet;
    std::vector<Link<Toggle>> _tabs;  // one for each page
    std::vector<Link<SceneObject>> _pages;
    Link<SceneObject> _wall;  // where every ball hangs
    Link<BallPicture> _ball;
    Subscriptions _listening;
};
