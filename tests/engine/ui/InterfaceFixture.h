#pragma once
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"

// A screen of 540 x 960 pixels, half the size of the canvas, whose lower left corner is {0, 0} here.
struct InterfaceFixture : testing::Test {
    InterfaceFixture() {
        Input::Reset();
        Input::SetScreen({540, 960}, 160);
    }
    ~InterfaceFixture() override { Interface::Reset(); }

    void Frame(int count = 1) {
        for (int i = 0; i < count; ++i) engine.Frame(1.0 / 60);
    }

    static RectTransform& AddArea(const std::string& name, SceneObject& parent, const Rect& rect) {
        RectTransform& area = SceneObject::Create(name, &parent).AddComponent<RectTransform>();
        area.SetRectInParent(rect);
        return area;
    }
    Button& AddButton(const std::string& name, SceneObject& parent, const Rect& rect) {
        Button& button = AddArea(name, parent, rect).Owner().AddComponent<Button>();
        button.AddListener([this, name] { clicks.push_back(name); });
        return button;
    }

    void Drag(const Vec2& from, const Vec2& to) {
        Input::Press(0, from / 2.f);
        Frame();
        for (int i = 1; i <= 10; ++i) {
            Input::Move(0, Lerp(from, to, i / 10.f) / 2.f);
            Frame();
        }
        Input::Release(0);
        Frame();
    }
    void Tap(const Vec2& point) {
        Input::Press(0, point / 2.f);
        Input::Release(0);
        Frame(2);
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    SceneObject& root = SceneObject::Create("canvas");
    Canvas& canvas = root.AddComponent<Canvas>();
    std::vector<std::string> clicks;
};
