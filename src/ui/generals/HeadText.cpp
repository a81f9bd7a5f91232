/*
 * Reads "g_12" as kind "g" and id 12, with separate fallback ids for "g" and "g_x".
 */
#include "ui/generals/HeadText.h"

#include "app/text/TextParts.h"

namespace game {

HeadText HeadText::Parse(std::string_view text, Else otherwise) {
  const TextParts parts(text, '_');
  HeadText head{parts.Text(0), otherwise.missing};
  if (parts.Count() > 1) head.id = parts.IsInt(1) ? parts.Int(1) : otherwise.broken;
  return head;
}

}  // namespace game
