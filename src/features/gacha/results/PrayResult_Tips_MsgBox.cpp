/*
 * Puts the question and its tips into the box's labels.
 */
#include "features/gacha/results/PrayResult_Tips_MsgBox.h"

void PrayResult_Tips_MsgBox::Init(const std::string& content, const std::string& tips) {
  m_labContent->text = content;
  m_labTips->text = tips;
}
