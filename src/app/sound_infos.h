#pragma once

#include <map>
#include <string>

namespace studio {
class QNXmlLoader;
}

namespace app {

enum class E_SOUND_CHANNEL { Unknown = -1, Bgm, Sfx, Loop, Max };

struct SoundInfo {
    int Id = 0;
    std::string ClipName;
    E_SOUND_CHANNEL Channel = E_SOUND_CHANNEL::Unknown;
    int Priority = 128;  // 0 is the last to make room
};

// The clips by the numbers that screens play. Several numbers may share a clip.
class SoundInfos {
public:
    // Those of all files in content/DB/sounds/.
    static SoundInfos Load();
    // Entries that can't be read, or whose number is taken, are logged and left out.
    void Add(const studio::QNXmlLoader& table);

    // Null where there is none.
    const SoundInfo* GetBgm(int index) const { return Find(mBgmDic, index); }
    const SoundInfo* GetEffect(int index) const { return Find(mEffectDic, index); }

    std::map<int, SoundInfo> mBgmDic;
    std::map<int, SoundInfo> mEffectDic;

private:
    static const SoundInfo* Find(const std::map<int, SoundInfo>& infos, int index) {
        const auto found = infos.find(index);
        return found == infos.end() ? nullptr : &found->second;
    }
};

}  // namespace app
