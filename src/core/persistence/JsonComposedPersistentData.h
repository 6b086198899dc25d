#pragma once
#include <filesystem>
#include <future>
#include <span>
#include <string>

#include "core/persistence/ComposedPersistenceDataBase.h"
#include "engine/assets/Files.h"

class DataFixer;

// The root of a tree of saved records: one file in the player's data folder. A file that can't be read, or not all of
// it, is kept beside under the same name + ".broken"; if the disk refuses even that, the record isn't saved in this
// run.
class JsonComposedPersistentData : public ComposedPersistenceDataBase {
public:
    static constexpr int CURRENT_FORMAT_VERSION = 2;

    explicit JsonComposedPersistentData(std::string fileName) : _fileName(std::move(fileName)) {}

    const std::string& FileName() const { return _fileName; }
    const std::filesystem::path& FilePath() const { return _filePath; }  // empty while it must not be written
    virtual const DataFixer* Fixer() const { return nullptr; }

    void InitAndLoad(std::string_view userId, std::string_view version);
    void Load();  // from its file, or from what older versions left; else as a new player's
    bool IsDataInFile() const;
    std::string LoadFromFile();       // gives the text that was read, or what it told of a broken file
    std::string GetDataFile() const;  // the text on the disk, empty when there is none

    void TakeOver(JsonComposedPersistentData& other);  // what another record of the same class holds

    void SaveToFile();  // on the disk when it returns; throws when the disk won't have it

    // The disk is written beside the game, so that no frame waits for it. After a kill the files hold either all of
    // what was saved together or nothing of it.
    static void StartSaving(std::span<JsonComposedPersistentData* const> together,
                            std::vector<Files::NewText> files = {});
    bool FinishSaving();  // waits for that; what the disk didn't take is dirty again
    bool IsSaving() const;

    FIELDS(formatVersion)
    int formatVersion = 0;  // of the file that was read

protected:
    // The table of the concrete record: { return FieldsOf(*this); }
    virtual const FieldTable& SavedFields() = 0;

private:
    void LoadOlderFiles();
    std::string ToFileText();
    std::string ReadText(const std::string& text);  // gives what was lost of it, if anything
    std::string OnBroken(std::string text, std::string_view reason);
    void SetFileAside(std::string_view reason);

    std::string _fileName, _userId, _version;
    std::filesystem::path _filePath;
    std::shared_future<void> _writing;
};
