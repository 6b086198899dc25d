/*
 * Keeps lent properties in one stack for each concrete class and decides what is applied. A new
 * one goes on top and is applied at once; when an owner leaves, his are unapplied and destroyed,
 * and the rest of those stacks is applied again.
 */
#include "pieces/properties/PieceProperties.h"

#include <algorithm>

void PieceProperties::StackProperty(const PiecePropertyOwner& owner, std::unique_ptr<PieceProperty> property) {
    PieceProperty& added = *property;
    // Through the reference typeid yields the derived class, so a mass and a collider land in
    // different stacks.
    const std::type_index kind = typeid(added);
    auto stack = std::ranges::find(_properties, kind, &PiecePropertyStack::kind);
    if (stack == _properties.end()) stack = _properties.insert(stack, PiecePropertyStack{kind, {}});
    added.SetOwner(owner);
    stack->properties.push_back(std::move(property));
    added.ApplyProperty();
}

void PieceProperties::UnstackAllProperties(const PiecePropertyOwner& owner) {
    for (PiecePropertyStack& stack : _properties) stack.UnstackAllProperties(owner);
}

void PieceProperties::PiecePropertyStack::UnstackAllProperties(const PiecePropertyOwner& owner) {
    const auto isHis = [&owner](const auto& property) { return property->Owner() == &owner; };
    // From the top down, the reverse of stacking, and before the erase destroys them.
    for (std::size_t i = properties.size(); i-- > 0;)
        if (isHis(properties[i])) properties[i]->UnapplyProperty();
    if (std::erase_if(properties, isHis) == 0) return;
    // With A, B and C stacked and B removed, A and then C are applied, so C has the last word.
    for (const auto& property : properties) property->ApplyProperty();
}

const PieceProperties::PiecePropertyStack* PieceProperties::Find(std::type_index kind) const {
    const auto stack = std::ranges::find(_properties, kind, &PiecePropertyStack::kind);
    return stack == _properties.end() ? nullptr : &*stack;
}
