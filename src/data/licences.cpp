/*
 * Supplies the font's licence notice as a fixed list of text lines, in which an empty string is a
 * blank line.
 */
#include "data/start_texts.h"

std::span<const std::u16string_view> NasuFontLicensesStr()
{
    // Static storage keeps the lines alive after the return; the span only points at them, so a
    // plain local array would leave it dangling.
    static constexpr std::u16string_view lines[] = {
        u"権利表記",
        u"",
        u"MotoyaLMaru W3 mono",
        u"Copyright 2010-2012, Motoya, Co.LTD,.",
        u"",
        u"Licensed under the Apache License, Version 2.0 (the \"License\");",
        u"you may not use this file except in compliance with the License.",
        u"You may obtain a copy of the License at",
        u"",
        u"http://www.apache.org/licenses/LICENSE-2.0",
        u"",
        u"Unless required by applicable law or agreed to in writing, software",
        u"distributed under the License is distributed on an \"AS IS\" BASIS,",
        u"WITHOUT WARRANTIES OR CONDITIONS OF ANY KIND, either express or implied.",
        u"See the License for the specific language governing permissions and",
        u"limitations under the License.",
    };
    return lines;
}
