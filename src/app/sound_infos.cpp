/*
 * Gathers the sounds of all XML tables into two maps, one for music and one for effects; each file
 * passes through Add and ReadInfos.
 */
#include "app/sound_infos.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "studio/xml_loader.h"

namespace app {
namespace {

using Xml = studio::QNXmlLoader;

void ReadInfos(pugi::xml_node kind, std::map<int, SoundInfo>& infos) {
    for (const pugi::xml_node entry : kind.children()) {
        if (entry.type() != pugi::node_element) continue;
        // A missing Index becomes -1 and is refused below; a missing Channel becomes Unknown.
        const SoundInfo info{Xml::GetInt(entry, "Index", -1), Xml::GetString(entry, "Clip"),
                             E_SOUND_CHANNEL(Xml::GetInt(entry, "Channel", -1)),
                             Xml::GetInt(entry, "Priority", SoundInfo().Priority)};
        // emplace keeps the entry that came first, also across files. Music and effects are
        // numbered apart, so both may have a 5.
        if (info.Id < 0 || !infos.emplace(info.Id, info).second)
            engine::LogError("{}: the sound {} has no number of its own", entry.path(), info.ClipName);
    }
}

}  // namespace

SoundInfos SoundInfos::Load() {
    SoundInfos infos;
    for (const auto& file : engine::FilesIn(engine::ContentFolder() / "DB" / "sounds", ".xml"))
        if (Xml table; table.Load("DB/sounds/" + file.stem().string())) infos.Add(table);
    return infos;
}

void SoundInfos::Add(const Xml& table) {
    ReadInfos(table.GetNodeByName("BGM"), mBgmDic);
    ReadInfos(table.GetNodeByName("Effect"), mEffectDic);
}

}  // namespace app
