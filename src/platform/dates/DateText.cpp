/*
 * Writes a date and time by filling in patterns from a table of languages. `dateText()` picks the
 * language and its patterns, `append()` cuts a pattern into quoted text and runs of one repeated
 * character, and `appendField()` replaces each run by a number, a name or itself. Everything is
 * added to one string from left to right, so the order of the calls is the order of the text.
 */
#include "platform/dates/DateText.h"

#include <algorithm>

#include "base/Text.h"

namespace platform {
namespace dateText_cpp {

// How a language writes dates. In the patterns, letters stand for fields: "d" is the day and "dd" the day with two
// digits, "MMM" a short and "MMMM" a full month name, "yy" the year's last two digits, "EEEE" the weekday, "a" AM or
// PM. Text is in quotes. Month names are in the form that follows a number.
struct Language {
  std::string_view stCode;
  // Indexed by `DateStyle` minus 1, since `None` has no pattern.
  std::string_view dates[4];  // short, medium, long, full
  std::string_view time;
  std::string_view between[2];  // between date and time, for the two shorter and for the two longer styles
  std::string_view halves;
  // Lists of names are separated by "|" and read by `nth()`. Months start with January, and
  // weekdays with Sunday as number 0.
  std::string_view months;
  std::string_view monthsShort;
  std::string_view weekdays;
};

// Polish has the code "po" here, not "pl".
constexpr Language kLanguages[] = {
    {"en",
     {"M/d/yy", "MMM d, y", "MMMM d, y", "EEEE, MMMM d, y"},
     "h:mm a",
     {", ", " at "},
     "AM|PM",
     "January|February|March|April|May|June|July|August|September|October|November|December",
     "Jan|Feb|Mar|Apr|May|Jun|Jul|Aug|Sep|Oct|Nov|Dec",
     "Sunday|Monday|Tuesday|Wednesday|Thursday|Friday|Saturday"},
    {"pt",
     {"dd/MM/y", "d 'de' MMM 'de' y", "d 'de' MMMM 'de' y", "EEEE, d 'de' MMMM 'de' y"},
     "HH:mm",
     {", ", " às "},
     "AM|PM",
     "janeiro|fevereiro|março|abril|maio|junho|julho|agosto|setembro|outubro|novembro|dezembro",
     "jan.|fev.|mar.|abr.|mai.|jun.|jul.|ago.|set.|out.|nov.|dez.",
     "domingo|segunda-feira|terça-feira|quarta-feira|quinta-feira|sexta-feira|sábado"},
    {"tr",
     {"d.MM.y", "d MMM y", "d MMMM y", "d MMMM y EEEE"},
     "HH:mm",
     {" ", " "},
     "ÖÖ|ÖS",
     "Ocak|Şubat|Mart|Nisan|Mayıs|Haziran|Temmuz|Ağustos|Eylül|Ekim|Kasım|Aralık",
     "Oca|Şub|Mar|Nis|May|Haz|Tem|Ağu|Eyl|Eki|Kas|Ara",
     "Pazar|Pazartesi|Salı|Çarşamba|Perşembe|Cuma|Cumartesi"},
    {"po",
     {"d.MM.y", "d MMM y", "d MMMM y", "EEEE, d MMMM y"},
     "HH:mm",
     {", ", " "},
     "AM|PM",
     "stycznia|lutego|marca|kwietnia|maja|czerwca|lipca|sierpnia|września|października|listopada|grudnia",
     "sty|lut|mar|kwi|maj|cze|lip|sie|wrz|paź|lis|gru",
     "niedziela|poniedziałek|wtorek|środa|czwartek|piątek|sobota"},
    {"ro",
     {"dd.MM.y", "d MMM y", "d MMMM y", "EEEE, d MMMM y"},
     "HH:mm",
     {", ", " la "},
     "a.m.|p.m.",
     "ianuarie|februarie|martie|aprilie|mai|iunie|iulie|august|septembrie|octombrie|noiembrie|decembrie",
     "ian.|feb.|mar.|apr.|mai|iun.|iul.|aug.|sept.|oct.|nov.|dec.",
     "duminică|luni|marți|miercuri|joi|vineri|sâmbătă"},
    {"ru",
     {"dd.MM.y", "d MMM y 'г'.", "d MMMM y 'г'.", "EEEE, d MMMM y 'г'."},
     "HH:mm",
     {", ", " в "},
     "AM|PM",
     "января|февраля|марта|апреля|мая|июня|июля|августа|сентября|октября|ноября|декабря",
     "янв.|февр.|мар.|апр.|мая|июн.|июл.|авг.|сент.|окт.|нояб.|дек.",
     "воскресенье|понедельник|вторник|среда|четверг|пятница|суббота"},
    {"fr",
     {"dd/MM/y", "d MMM y", "d MMMM y", "EEEE d MMMM y"},
     "HH:mm",
     {", ", " à "},
     "AM|PM",
     "janvier|février|mars|avril|mai|juin|juillet|août|septembre|octobre|novembre|décembre",
     "janv.|févr.|mars|avr.|mai|juin|juil.|août|sept.|oct.|nov.|déc.",
     "dimanche|lundi|mardi|mercredi|jeudi|vendredi|samedi"},
    {"de",
     {"dd.MM.yy", "dd.MM.y", "d. MMMM y", "EEEE, d. MMMM y"},
     "HH:mm",
     {", ", " um "},
     "AM|PM",
     "Januar|Februar|März|April|Mai|Juni|Juli|August|September|Oktober|November|Dezember",
     "Jan.|Feb.|März|Apr.|Mai|Juni|Juli|Aug.|Sept.|Okt.|Nov.|Dez.",
     "Sonntag|Montag|Dienstag|Mittwoch|Donnerstag|Freitag|Samstag"},
    {"es",
     {"d/M/yy", "d MMM y", "d 'de' MMMM 'de' y", "EEEE, d 'de' MMMM 'de' y"},
     "H:mm",
     {", ", ", "},
     "a. m.|p. m.",
     "enero|febrero|marzo|abril|mayo|junio|julio|agosto|septiembre|octubre|noviembre|diciembre",
     "ene|feb|mar|abr|may|jun|jul|ago|sept|oct|nov|dic",
     "domingo|lunes|martes|miércoles|jueves|viernes|sábado"},
    {"el",
     {"d/M/yy", "d MMM y", "d MMMM y", "EEEE d MMMM y"},
     "h:mm a",
     {", ", " στις "},
     "π.μ.|μ.μ.",
     "Ιανουαρίου|Φεβρουαρίου|Μαρτίου|Απριλίου|Μαΐου|Ιουνίου|Ιουλίου|Αυγούστου|Σεπτεμβρίου|Οκτωβρίου|Νοεμβρίου|"
     "Δεκεμβρίου",
     "Ιαν|Φεβ|Μαρ|Απρ|Μαΐ|Ιουν|Ιουλ|Αυγ|Σεπ|Οκτ|Νοε|Δεκ",
     "Κυριακή|Δευτέρα|Τρίτη|Τετάρτη|Πέμπτη|Παρασκευή|Σάββατο"},
    {"lv",
     {"dd.MM.yy", "y. 'gada' d. MMM", "y. 'gada' d. MMMM", "EEEE, y. 'gada' d. MMMM"},
     "HH:mm",
     {" ", " "},
     "priekšpusdienā|pēcpusdienā",
     "janvāris|februāris|marts|aprīlis|maijs|jūnijs|jūlijs|augusts|septembris|oktobris|novembris|decembris",
     "janv.|febr.|marts|apr.|maijs|jūn.|jūl.|aug.|sept.|okt.|nov.|dec.",
     "svētdiena|pirmdiena|otrdiena|trešdiena|ceturtdiena|piektdiena|sestdiena"},
};

// Drops one name for each step of the index: "Jan|Feb|Mar" with 2 leaves "Mar". An index past the
// end stays at the last name, since a failed `find` gives the largest number and adding 1 makes it
// 0. A negative index gives the first name.
std::string_view nth(std::string_view names, int index) {
  while (index-- > 0) names.remove_prefix(names.find('|') + 1);
  // The last name has no "|" after it, and then the whole rest is taken.
  return names.substr(0, names.find('|'));
}

// Fills up with zeros but never cuts: 7 with two digits gives "07", and 2026 with one gives
// "2026".
void appendNumber(std::string& out, int number, std::size_t cdigit) {
  TextPart digits(number);
  if (digits.view().size() < cdigit) out.append(cdigit - digits.view().size(), '0');
  out += digits.view();
}

// The length of the run chooses the form. In March, "M" gives 3, "MM" gives 03, "MMM" the short
// name and anything longer the full one.
void appendField(std::string& out, const Language& language, const LocalTime& time, char field, std::size_t length) {
  switch (field) {
    case 'd':
      return appendNumber(out, time.day, length);
    case 'M':
      if (length <= 2) return appendNumber(out, time.month, length);
      out += nth(length == 3 ? language.monthsShort : language.months, time.month - 1);
      return;
    case 'y':
      // 2005 becomes "05", where a single "y" gives "2005".
      if (length == 2) return appendNumber(out, time.year % 100, 2);
      return appendNumber(out, time.year, 1);
    case 'E':
      out += nth(language.weekdays, time.weekday);
      return;
    case 'H':
      return appendNumber(out, time.hour, length);
    case 'h':
      // Turns 0 to 23 into 12, 1, ... 11, twice: 15 gives 26 % 12 + 1 = 3, while 0 and 12 both
      // give 12.
      return appendNumber(out, (time.hour + 11) % 12 + 1, length);
    case 'm':
      return appendNumber(out, time.minute, length);
    case 's':
      return appendNumber(out, time.second, length);
    case 'a':
      // Hours 0 to 11 take the first name, 12 to 23 the second.
      out += nth(language.halves, time.hour / 12);
      return;
    default:
      // Spaces and punctuation come here and are copied as often as they stand in the pattern.
      out.append(length, field);
  }
}

// For 5 March 2026, "dd.MM.y" is cut into "dd", ".", "MM", "." and "y", and gives "05.03.2026".
void append(std::string& out, const Language& language, const LocalTime& time, std::string_view pattern) {
  for (std::size_t i = 0; i < pattern.size();) {
    if (pattern[i] == '\'') {
      // Quoted text is copied as it is. Without the quotes, the letters of 'gada' would be read as
      // fields: "a" as the half of the day, "d" as the day. Every quote in a pattern must be
      // closed, since the walk goes on after the closing one.
      std::size_t end = pattern.find('\'', i + 1);
      out += pattern.substr(i + 1, end - i - 1);
      i = end + 1;
      continue;
    }
    // A run that reaches the end of the pattern has no other character after it, so its end is
    // limited to the pattern's size.
    std::size_t end = std::min(pattern.find_first_not_of(pattern[i], i), pattern.size());
    appendField(out, language, time, pattern[i], end - i);
    i = end;
  }
}

}  // namespace dateText_cpp

std::string dateText(const LocalTime& time, std::string_view stLanguage, DateStyle dateStyle, TimeStyle timeStyle) {
  using namespace dateText_cpp;
  const Language* language = std::find_if(std::begin(kLanguages), std::end(kLanguages),
                                          [&](const Language& each) { return each.stCode == stLanguage; });
  // An unknown code falls back to the first entry, so English must stay first in the table.
  if (language == std::end(kLanguages)) language = kLanguages;

  std::string out;
  if (dateStyle != DateStyle::None) append(out, *language, time, language->dates[int(dateStyle) - 1]);
  if (timeStyle == TimeStyle::None) return out;
  // Added directly and not through `append()`, because the letters of " at " would otherwise be
  // taken for fields. The comparison gives index 0 for Short and Medium, and 1 for Long and Full.
  if (dateStyle != DateStyle::None) out += language->between[dateStyle >= DateStyle::Long];
  // In every language, seconds follow the minutes.
  std::size_t minutes = language->time.find("mm") + 2;
  // The time is written in two parts to make room for the seconds. "h:mm a" is cut after "h:mm",
  // so 15:07:09 becomes "3:07", then ":09", then " PM". For "HH:mm" the second part is empty.
  append(out, *language, time, language->time.substr(0, minutes));
  if (timeStyle == TimeStyle::Medium) append(out, *language, time, ":ss");
  append(out, *language, time, language->time.substr(minutes));
  return out;
}

}  // namespace platform
