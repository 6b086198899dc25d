#include "engine/audio/SoundBank.h"

#include "engine/assets/Assets.h"
#include "engine/audio/Audio.h"

void SoundBank::FreeMemory() { Audio::Forget(*this); }

class BankMaker {
public:
    template <class Bank>
    static std::unique_ptr<DataAsset> Make(const std::string& name) {
        const auto table = Assets::ReadJson(name);
        if (!table || !table->is_object()) return nullptr;
        auto bank = std::make_unique<Bank>();
        for (const auto& entry : table->get_object()) bank->_names.emplace_back(entry.key());
        return bank;
    }
};

REGISTER_ASSET_MAKER(SoundBank, BankMaker::Make<SoundBank>);
REGISTER_ASSET_MAKER(MusicBank, BankMaker::Make<MusicBank>);
