/*
 * Loads the banned words from a table, and finds or covers them in a text. Each word is tried in
 * two ways, through its wildcard pattern and as plain text.
 */
#include "app/ban_words.h"

#include "engine/data/text.h"
#include "engine/data/xml.h"
#include "studio/xml_loader.h"

namespace app {

BanWordInfos::BanWordInfos(const studio::QNXmlLoader& table) {
    for (const pugi::xml_node entry : table.GetNodeByName("BanWordInfos").children()) {
        const std::string word = engine::InnerText(entry);
        // An empty word would be found in every text, so it is left out.
        if (entry.type() == pugi::node_element && !word.empty())
            items.push_back({word, engine::WildcardWord(word)});
    }
}

bool BanWordInfos::IsIn(std::string_view text) const {
    return std::any_of(items.begin(), items.end(), [text](const Word& word) {
        return text.find(word.text) != text.npos || word.pattern.IsIn(text);
    });
}

std::string BanWordInfos::Cover(std::string text) const {
    for (const Word& word : items) {
        text = word.pattern.Cover(text);
        // Counts characters, not bytes: three characters that take nine bytes become three stars.
        const std::string stars(engine::CountCharacters(word.text), '*');
        // Going on behind the stars ends the loop even for a word that is itself made of "*".
        for (size_t at = 0; (at = text.find(word.text, at)) != text.npos; at += stars.size())
            text.replace(at, word.text.size(), stars);
    }
    return text;
}

}  // namespace app
