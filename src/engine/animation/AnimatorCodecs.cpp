/*
 * Translates between JSON and the parts of an animator controller, with a Read and a Write for
 * each kind of part. Conditions are short texts joined by "&", which two helpers take apart and
 * put together one at a time. A track of numbers is split into one curve per component, while a
 * track of other values keeps its keys as they were authored. A Read returns false when the JSON
 * has the wrong shape. References by name are left as text here, to be resolved after reading.
 */
#include "engine/animation/AnimatorController.h"

namespace {
// ReadCondition takes the first sign that it finds, so the two-character signs must stand before
// "<" and ">". Otherwise "speed <= 3" would split at "<" and leave "= 3", which isn't a number.
constexpr std::pair<std::string_view, AnimatorCondition::Test> kComparisons[] = {
    {"<=", AnimatorCondition::Test::AtMost}, {">=", AnimatorCondition::Test::AtLeast},
    {"==", AnimatorCondition::Test::Equals}, {"!=", AnimatorCondition::Test::Differs},
    {"<", AnimatorCondition::Test::Less},    {">", AnimatorCondition::Test::Greater}};

std::string_view Trim(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

// Text with a comparison sign becomes name, test and number; without one it is a bare name, or a
// name behind "!". "speed > 3" gives Greater with 3, "!grounded" gives IsNotSet.
std::optional<AnimatorCondition> ReadCondition(std::string_view text) {
    AnimatorCondition condition;
    for (const auto& [sign, test] : kComparisons) {
        const std::size_t at = text.find(sign);
        if (at == std::string_view::npos) continue;
        // strtof needs a terminated string, which a view into the middle of the text can't
        // promise.
        const std::string number(Trim(text.substr(at + sign.size())));
        char* end = nullptr;
        condition = {std::string(Trim(text.substr(0, at))), test, std::strtof(number.c_str(), &end)};
        // strtof stops at the first character that it can't use, so "3x" leaves end at "x" and is
        // refused. Empty text would pass that check with 0 and needs its own.
        if (number.empty() || *end) return std::nullopt;
        return condition;
    }
    text = Trim(text);
    if (text.starts_with('!')) {
        condition.test = AnimatorCondition::Test::IsNotSet;
        text = Trim(text.substr(1));
    }
    // Reached by blank text and by a lone "!", neither of which names a parameter.
    if (text.empty()) return std::nullopt;
    condition.parameter = text;
    return condition;
}

// The tests for set and not set have no sign in the table, so they fall through the loop and are
// written as the bare name, with "!" for the latter.
std::string WriteCondition(const AnimatorCondition& condition) {
    for (const auto& [sign, test] : kComparisons)
        if (test == condition.test)
            return fmt::format("{} {} {}", condition.parameter, sign, ShortestDouble(condition.number));
    return (condition.test == AnimatorCondition::Test::IsNotSet ? "!" : "") + condition.parameter;
}

// The numbers of a key's value; none for texts, pictures and the like.
std::vector<float> Numbers(const json::value& value, const ReadStyle& style) {
    if (value.is_bool()) return {float(value.get_bool())};
    if (value.is_number()) return {value.to_number<float>()};
    if (Color color;
        value.is_string() && value.get_string().starts_with('#') && Codec<Color>::Read(color, value, style))
        return {color.r, color.g, color.b, color.a};
    std::vector<float> numbers;
    if (value.is_array()) Codec<std::vector<float>>::Read(numbers, value, style);
    return numbers.size() <= 4 ? numbers : std::vector<float>();
}
}  // namespace

// The JSON type picks the kind: false makes a flag, 0 makes a number, and anything else must be
// the text "trigger".
bool Codec<AnimatorParameter>::Read(AnimatorParameter& value, const json::value& from, const ReadStyle&) {
    if (from.is_bool()) {
        value.kind = AnimatorParameter::Kind::Flag;
        value.start = from.get_bool();
    } else if (from.is_number()) {
        value.kind = AnimatorParameter::Kind::Number;
        value.start = from.to_number<float>();
    } else {
        value.kind = AnimatorParameter::Kind::Trigger;
        return from == "trigger";
    }
    return true;
}

json::value Codec<AnimatorParameter>::Write(const AnimatorParameter& value, const WriteStyle&) {
    if (value.kind == AnimatorParameter::Kind::Trigger) return "trigger";
    if (value.kind == AnimatorParameter::Kind::Flag) return value.start != 0;
    return ShortestDouble(value.start);
}

bool Codec<std::vector<AnimatorCondition>>::Read(std::vector<AnimatorCondition>& value, const json::value& from,
                                                 const ReadStyle&) {
    if (!from.is_string()) return false;
    // Collected apart and moved over at the end, so a bad condition halfway leaves the caller's
    // list as it was.
    std::vector<AnimatorCondition> read;
    std::string_view rest = from.get_string();
    while (true) {
        const std::size_t end = rest.find('&');
        // Without a further "&" end is npos, and substr then takes all that remains. A blank part,
        // as after the last sign in "a &", fails the whole text.
        const auto condition = ReadCondition(rest.substr(0, end));
        if (!condition) return false;
        read.push_back(*condition);
        if (end == std::string_view::npos) break;
        rest.remove_prefix(end + 1);
    }
    value = std::move(read);
    return true;
}

json::value Codec<std::vector<AnimatorCondition>>::Write(const std::vector<AnimatorCondition>& value,
                                                         const WriteStyle&) {
    std::string text;
    for (const AnimatorCondition& condition : value) text += (text.empty() ? "" : " & ") + WriteCondition(condition);
    return json::value(text);
}

// Each part of the value gets a curve of its own, read from keys that hold that part.
bool Codec<AnimatorTrack>::Read(AnimatorTrack& value, const json::value& from, const ReadStyle& style) {
    if (!from.is_array() || from.get_array().empty()) return false;
    std::vector<json::array> keys;
    for (const json::value& key : from.get_array()) {
        if (!key.is_array() || key.get_array().size() < 2 || !key.get_array()[0].is_number()) return false;
        const json::array& authored = key.get_array();
        const std::vector<float> numbers = Numbers(authored[1], style);
        // Keys may share a time but may not go back in time; ValueAt relies on that order.
        if (!value.values.empty() && authored[0].to_number<float>() < value.values.back().first) return false;
        // Each key is kept here as authored, whatever its type. This also counts the keys for the
        // comparison below, and is cleared once the track turns out to be numeric.
        value.values.emplace_back(authored[0].to_number<float>(), authored[1]);
        if (numbers.empty()) continue;

        // A single number among lists stands for all their parts.
        while (keys.size() < numbers.size()) keys.push_back(keys.empty() ? json::array() : keys.front());
        // The keys 0: 1 and 1: [2, 3] first make one curve holding 1. The second key adds a curve
        // that starts as a copy of the first, then the two receive 2 and 3. A key with fewer
        // numbers than there are curves repeats its last one.
        for (std::size_t part = 0; part < keys.size(); ++part) {
            json::array one = authored;
            one[1] = numbers[std::min(part, numbers.size() - 1)];
            // A bool has nothing between its two values, so an authored ease is cut off and
            // replaced by "Hold".
            if (authored[1].is_bool()) one.resize(2);
            if (authored[1].is_bool()) one.push_back("Hold");
            keys[part].push_back(std::move(one));
        }
    }
    // No key held numbers, so the track stays a list of plain values.
    if (keys.empty()) return true;
    // Every curve has one entry per numeric key. Fewer entries than keys means that numbers and
    // other values were mixed, which is refused.
    if (keys.front().size() != value.values.size()) return false;
    // A numeric track keeps its curves alone; Write would otherwise put out the authored keys and
    // the curve keys one after the other.
    value.values.clear();
    for (const json::array& part : keys)
        if (!Codec<AnimationCurve>::Read(value.parts.emplace_back(), part, style)) return false;
    return true;
}

json::value Codec<AnimatorTrack>::Write(const AnimatorTrack& value, const WriteStyle&) {
    json::array keys;
    for (const auto& [time, authored] : value.values) keys.push_back(json::array{ShortestDouble(time), authored});
    if (value.parts.empty()) return keys;
    // All parts were read from the same keys, so the first one supplies time and ease for the rest
    // and the index i fits each of them. A colour authored as "#" text comes out as a list of four
    // numbers.
    for (std::size_t i = 0; i < value.parts[0].Keys().size(); ++i) {
        const CurveKey& key = value.parts[0].Keys()[i];
        json::array numbers;
        for (const AnimationCurve& part : value.parts) numbers.push_back(ShortestDouble(part.Keys()[i].value));
        json::array written{ShortestDouble(key.time), numbers.size() == 1 ? numbers[0] : json::value(numbers)};
        if (key.ease) written.push_back(json::value(EnumText(*key.ease)));
        keys.push_back(std::move(written));
    }
    return keys;
}

// The form is [time, method] or [time, method, argument].
bool Codec<AnimatorEvent>::Read(AnimatorEvent& value, const json::value& from, const ReadStyle& style) {
    if (!from.is_array() || from.get_array().size() < 2 || from.get_array().size() > 3) return false;
    const json::array& parts = from.get_array();
    if (!Codec<float>::Read(value.time, parts[0], style) || !Codec<std::string>::Read(value.method, parts[1], style))
        return false;
    // The argument is tried as text first and then as a number; if it is neither, the event is
    // refused.
    return parts.size() == 2 || Codec<std::string>::Read(value.argument.text, parts[2], style) ||
           Codec<double>::Read(value.argument.number, parts[2], style);
}

json::value Codec<AnimatorEvent>::Write(const AnimatorEvent& value, const WriteStyle&) {
    json::array parts{ShortestDouble(value.time), json::value(value.method)};
    // An empty text or a zero is left out, so an event with the argument 0 is written with two
    // entries.
    if (!value.argument.text.empty()) parts.push_back(json::value(value.argument.text));
    if (value.argument.number != 0) parts.push_back(value.argument.number);
    return parts;
}

// A behaviour without fields may be just its class name; otherwise it is an object whose members
// besides "class" are the fields.
bool Codec<AnimatorBehaviourData>::Read(AnimatorBehaviourData& value, const json::value& from, const ReadStyle& style) {
    if (from.is_string()) return Codec<std::string>::Read(value.className, from, style);
    const json::value* className = FindMember(from, "class");
    if (!className || !Codec<std::string>::Read(value.className, *className, style)) return false;
    value.fields = from.get_object();
    // The stable form keeps the remaining fields in their authored order.
    value.fields.stable_erase("class");
    return true;
}

// Writes the object form even when the behaviour was authored as a bare name.
json::value Codec<AnimatorBehaviourData>::Write(const AnimatorBehaviourData& value, const WriteStyle&) {
    json::object written{{"class", value.className}};
    for (const auto& member : value.fields) written[member.key()] = member.value();
    return written;
}
