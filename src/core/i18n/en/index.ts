/*
 * Gathers the English texts, one JSON file for each section, into a single object. A section's
 * name is the first part of a key: "units.minutes" is looked for in `units`. A new section needs
 * both its import and its entry in the object. The Vietnamese catalogue has to follow, because a
 * test compares the keys and placeholders of both languages.
 */
import auth from './auth.json';
import badAudio from './badAudio.json';
import common from './common.json';
import conversation from './conversation.json';
import errors from './errors.json';
import foundation from './foundation.json';
import games from './games.json';
import gate from './gate.json';
import guide from './guide.json';
import guideVoice from './guideVoice.json';
import l1Pick from './l1Pick.json';
import lab from './lab.json';
import language from './language.json';
import languageNames from './languageNames.json';
import legal from './legal.json';
import levels from './levels.json';
import listening from './listening.json';
import micCheck from './micCheck.json';
import modes from './modes.json';
import onboarding from './onboarding.json';
import ownSentence from './ownSentence.json';
import pairs from './pairs.json';
import prosody from './prosody.json';
import report from './report.json';
import selfLevel from './selfLevel.json';
import soundMap from './soundMap.json';
import tabs from './tabs.json';
import targetNames from './targetNames.json';
import targetPick from './targetPick.json';
import toneDrill from './toneDrill.json';
import ui from './ui.json';
import units from './units.json';
import vocab from './vocab.json';
import voiceMode from './voiceMode.json';
import weeklyGoal from './weeklyGoal.json';
import welcome from './welcome.json';
import wordDetail from './wordDetail.json';

/**
 * Renaming an entry changes the keys of its whole section, so the callers and the Vietnamese side
 * must change with it. The order of the entries has no effect on a look-up by name.
 */
export default {
  common,
  tabs,
  language,
  legal,
  units,
  errors,
  welcome,
  auth,
  onboarding,
  modes,
  levels,
  ui,
  lab,
  listening,
  soundMap,
  pairs,
  prosody,
  wordDetail,
  badAudio,
  report,
  languageNames,
  targetNames,
  conversation,
  gate,
  l1Pick,
  targetPick,
  selfLevel,
  foundation,
  vocab,
  ownSentence,
  weeklyGoal,
  toneDrill,
  voiceMode,
  guide,
  guideVoice,
  games,
  micCheck,
};
