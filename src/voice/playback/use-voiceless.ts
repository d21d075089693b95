import { useEffect, useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';
import { targetName } from '@/core/i18n/lookup';
import { getVoiceless, noteTold, subscribeVoiceless } from '@/sound/player/voiceless';

function useVoiceless() {
  const { t } = useTranslation();
  const voiceless = useSyncExternalStore(subscribeVoiceless, getVoiceless);
  return voiceless && { ...voiceless, text: t('voiceMissing.unheard', { target: targetName(t, voiceless.language) }) };
}

/** That the device has no voice for the latest text; null once that was said, or another text was heard. */
export function useVoicelessNote(): string | null {
  const voiceless = useVoiceless();
  return voiceless && !voiceless.isTold ? voiceless.text : null;
}

/** For a screen with a place to say why its text wasn't heard, which then spares the note at the top. */
export function useUnheardText(hasFailed: boolean): string | null {
  const { t } = useTranslation();
  const voiceless = useVoiceless();
  const isToldHere = hasFailed && voiceless?.isTold === false;
  useEffect(() => {
    if (isToldHere) noteTold();
  }, [isToldHere]);
  return hasFailed ? (voiceless?.text ?? t('common.loadFailed')) : null;
}
