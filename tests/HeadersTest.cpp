#include <gtest/gtest.h>

#include <fstream>
#include <set>

// Each folder of src/ is a room. Their headers include each other one way, so that a change rebuilds little and a rule
// is found where its name says: no room may lead back to itself.
TEST(HeadersTest, PointOneWay) {
    namespace fs = std::filesystem;
    const fs::path source = fs::path(TESTS_FOLDER).parent_path() / "src";
    std::map<std::string, std::set<std::string>> rooms;
    for (const auto& file : fs::recursive_directory_iterator(source)) {
        if (file.path().extension() != ".h") continue;
        const std::string room = fs::relative(file.path(), source).begin()->string();
        std::ifstream text(file.path());
        for (std::string line; std::getline(text, line);) {
            constexpr std::string_view kInclude = "#include \"";
            if (!line.starts_with(kInclude)) continue;
            const std::string other = line.substr(kInclude.size(), line.find('/') - kInclude.size());
            if (other != room) rooms[room].insert(other);
        }
    }
    ASSERT_GT(rooms.size(), 10u);

    std::set<std::string> done;
    std::vector<std::string> way;
    const std::function<void(const std::string&)> follow = [&](const std::string& room) {
        const bool isCircle = std::ranges::find(way, room) != way.end();
        way.push_back(room);
        if (isCircle) {
            ADD_FAILURE() << "headers lead in a circle: " << fmt::format("{}", fmt::join(way, " -> "));
        } else if (done.insert(room).second) {
            for (const std::string& other : rooms[room]) follow(other);
        }
        way.pop_back();
    };
    for (const auto& [room, others] : std::map(rooms)) follow(room);
}
