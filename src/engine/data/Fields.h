#pragma once
#include <string_view>
#include <type_traits>

// FIELDS(_coins, _boxes, (_seen, "seenOnce")) inside a class lists the members that files and templates know, in their
// order, each under its own name or the one given. FIELDS_OF(Base, …) puts those of the base first. Up to 340 entries.
#define FIELDS(...)                                    \
    friend struct FieldAccess;                         \
    template <class Visitor>                           \
    void EachField([[maybe_unused]] Visitor& visit) {  \
        __VA_OPT__(FIELDS_X(FIELDS_EACH(__VA_ARGS__))) \
    }
#define FIELDS_OF(Base, ...)                           \
    friend struct FieldAccess;                         \
    template <class Visitor>                           \
    void EachField([[maybe_unused]] Visitor& visit) {  \
        Base::EachField(visit);                        \
        __VA_OPT__(FIELDS_X(FIELDS_EACH(__VA_ARGS__))) \
    }

// METHODS(OnCardFlip, StartThrowCards) lists the methods that animation events and buttons may call by name. They take
// nothing, a text or a number.
#define METHODS(...)                                          \
    friend struct FieldAccess;                                \
    template <class Visitor>                                  \
    static void EachMethod([[maybe_unused]] Visitor& visit) { \
        __VA_OPT__(FIELDS_X(METHODS_EACH(__VA_ARGS__)))       \
    }
#define METHODS_OF(Base, ...)                                 \
    friend struct FieldAccess;                                \
    template <class Visitor>                                  \
    static void EachMethod([[maybe_unused]] Visitor& visit) { \
        Base::EachMethod(visit);                              \
        __VA_OPT__(FIELDS_X(METHODS_EACH(__VA_ARGS__)))       \
    }

struct AnyVisitor {
    template <class T>
    void operator()(std::string_view, T&&) {}
};

// The lists are private to their classes; this is the one that may walk them.
struct FieldAccess {
    template <class T, class Visitor>
    static void Each(T& object, Visitor& visit) {
        object.EachField(visit);
    }
    template <class T, class Visitor>
    static void EachMethod(Visitor& visit) {
        T::EachMethod(visit);
    }
    template <class T>
    static constexpr bool kHasFields = requires(T& object, AnyVisitor& visit) {
        object.EachField(visit);
    };
    template <class T>
    static constexpr bool kHasMethods = requires(AnyVisitor& visit) {
        T::EachMethod(visit);
    };
};
template <class T>
concept HasFields = FieldAccess::kHasFields<std::remove_const_t<T>>;
template <class T>
concept HasMethods = FieldAccess::kHasMethods<T>;

// --- how the lists unfold
#define FIELDS_PARENS ()
#define FIELDS_X(...) FIELDS_X3(FIELDS_X3(FIELDS_X3(FIELDS_X3(__VA_ARGS__))))
#define FIELDS_X3(...) FIELDS_X2(FIELDS_X2(FIELDS_X2(FIELDS_X2(__VA_ARGS__))))
#define FIELDS_X2(...) FIELDS_X1(FIELDS_X1(FIELDS_X1(FIELDS_X1(__VA_ARGS__))))
#define FIELDS_X1(...) __VA_ARGS__
#define FIELDS_EACH(member, ...) FIELDS_ONE(member) __VA_OPT__(FIELDS_AGAIN FIELDS_PARENS(__VA_ARGS__))
#define FIELDS_AGAIN() FIELDS_EACH
#define FIELDS_IN_PARENS(...) FIELDS_SECOND(FIELDS_PROBE __VA_ARGS__, 0)
#define FIELDS_PROBE(...) ~, 1
#define FIELDS_SECOND(...) FIELDS_SECOND_(__VA_ARGS__)
#define FIELDS_SECOND_(a, b, ...) b
#define FIELDS_JOIN(a, b) FIELDS_JOIN_(a, b)
#define FIELDS_JOIN_(a, b) a##b
#define FIELDS_ONE(member) FIELDS_JOIN(FIELDS_ONE_, FIELDS_IN_PARENS(member))(member)
#define FIELDS_ONE_0(member) visit(#member, member);
#define FIELDS_ONE_1(member) FIELDS_NAMED member
#define FIELDS_NAMED(member, name) visit(name, member);
#define METHODS_EACH(method, ...) METHODS_ONE(method) __VA_OPT__(METHODS_AGAIN FIELDS_PARENS(__VA_ARGS__))
#define METHODS_AGAIN() METHODS_EACH
#define METHODS_ONE(method)                                                                         \
    visit(#method, [](auto& self, auto... argument) -> decltype(self.method(argument...), void()) { \
        self.method(argument...);                                                                   \
    });
