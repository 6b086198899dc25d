#pragma once
#include <memory>
#include <typeindex>
#include <vector>

// Who lends a piece something: its layers.
class PiecePropertyOwner {
protected:
    ~PiecePropertyOwner() = default;
};

// Something lent to a piece for a while: a collider, a look, a mass.
class PieceProperty {
public:
    virtual ~PieceProperty() = default;

    const PiecePropertyOwner* Owner() const { return _owner; }
    void SetOwner(const PiecePropertyOwner& owner) { _owner = &owner; }
    void ApplyProperty() { OnApplyProperty(); }
    void UnapplyProperty() { OnUnapplyProperty(); }

protected:
    virtual void OnApplyProperty() = 0;
    virtual void OnUnapplyProperty() = 0;

private:
    const PiecePropertyOwner* _owner = nullptr;
};

// All that was lent to one piece. Of each kind the last one is in force; when an owner takes its own back, the ones
// that remain are put in force again.
class PieceProperties {
public:
    void StackProperty(const PiecePropertyOwner& owner, std::unique_ptr<PieceProperty> property);
    void UnstackAllProperties(const PiecePropertyOwner& owner);
    template <class Property>
    bool HasStackedProperty() const {
        return Find(typeid(Property));
    }

private:
    struct PiecePropertyStack {
        std::type_index kind;
        std::vector<std::unique_ptr<PieceProperty>> properties;  // the bottom first

        void UnstackAllProperties(const PiecePropertyOwner& owner);
    };
    const PiecePropertyStack* Find(std::type_index kind) const;

    std::vector<PiecePropertyStack> _properties;  // in the order of their first use
};
