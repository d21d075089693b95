// The order of these lines is the order in which the parts come up, and in which they react when the learner changes
// the target language: the phone's voice first, then the drills, then the learning path.
import '@/core/i18n';

import '@/sound/player/device-voice';

import './content/content-store';

import './navigation/path-access';

import '@/voice/guide/guide-voice';

// Other modules come up when they are first needed; this one has reminders to cancel when a session ends.
import './reminders/weekly-reminders';

import { holdSplash } from '@/platform/display/splash';
import { sweepAudioCache } from '@/sound/player/audio-cache';
import { sweepTakeFiles } from '@/sound/recorder/take-files';
import { installCrashReporting } from './crash/crash-reporting';
import { restoreConfig } from './frame/remote-config-sync';
import { onSessionEnd } from './session-end';

installCrashReporting();
holdSplash();
restoreConfig();

// The learner's voice doesn't stay on the phone: not after a crash, and not after signing out.
function sweepSounds() {
  sweepTakeFiles();
  sweepAudioCache();
}
sweepSounds();
onSessionEnd(sweepSounds);
