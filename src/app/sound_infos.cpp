#include "app/sound_infos.h"

#include "app/studio/xml_loader.h"
#include "engine/base/log.h"

namespace app {
namespace {

using Xml = studio::QNXmlLoader;

std::map<int, SoundInfo> ReadInfos(pugi::xml_node kind) {
    std::map<int, SoundInfo> infos;
    for (const pugi::xml_node entry : kind.children()) {
        if (entry.type() != pugi::node_element) continue;
        const SoundInfo info{Xml::GetInt(entry, "Index", -1), Xml::GetString(entry, "Clip"),
                             E_SOUND_CHANNEL(Xml::GetInt(entry, "Channel", -1)),
                             Xml::GetInt(entry, "Priority", SoundInfo().Priority)};
        if (info.Id < 0 || !infos.emplace(info.Id, info).second)
            engine::LogError("{}: the sound {} has no number of its own", entry.path(), info.ClipName);
    }
    return infos;
}

}  // namespace

SoundInfos::SoundInfos(const Xml& table)
    : mBgmDic(ReadInfos(table.GetNodeByName("BGM"))), mEffectDic(ReadInfos(table.GetNodeByName("Effect"))) {}

}  // namespace app
