/*
 * Two settings rows that differ in where their value lives. The guide's switch changes a setting
 * through its hook and asks no gateway. The news switch holds its own state, moves ahead of the
 * request and may have to move back.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { showMessage } from '@/platform/dialogs';
import { failureText } from '@/services/failure-text';
import { changeAnswer } from '@/shell/onboarding/pending-saves';
import { currentSession } from '@/shell/session-end';
import { useAction } from '@/shell/use-action';
import { stopGuide } from '@/voice/guide/guide-voice';
import { useGuideSetting } from '@/voice/guide/use-guide';
import { SwitchRow } from '../rows';

export function GuideSwitch() {
  const { t } = useTranslation();
  const [isOn, setOn] = useGuideSetting();
  const change = (on: boolean) => {
    setOn(on);
    // The setting alone wouldn't end a sentence that is being spoken.
    if (!on) stopGuide();
  };
  return (
    <SwitchRow divider title={t('guideVoice.title')} subtitle={t('guideVoice.note')} value={isOn} onChange={change} />
  );
}

/** Moves at once, takes no other press until the gateway has answered, and goes back if it refuses. */
export function NewsSwitch({ isOnAtFirst }: { isOnAtFirst: boolean }) {
  const { t } = useTranslation();
  // Read at mount only: a profile loaded later doesn't move the switch.
  const [isOn, setOn] = useState(isOnAtFirst);
  const { busy, run } = useAction();
  const save = (on: boolean) =>
    run('settings.newsEmails', async () => {
      // Taken before the request, to be compared when the answer comes. A failure that belongs to
      // a learner who has left must neither move the switch nor show a message.
      const session = currentSession();
      setOn(on);
      await changeAnswer('newsEmails', on, !on).catch((error: unknown) => {
        if (session !== currentSession()) return;
        setOn(!on);
        const message = failureText(error, 'sending', { network: 'me.settingsFailed.message' });
        showMessage(t('me.settingsFailed.title'), t(message));
        throw error;
      });
    });
  return (
    <SwitchRow
      title={t('me.news.title')}
      subtitle={t('me.news.note')}
      value={isOn}
      disabled={busy}
      onChange={(on) => void save(on)}
    />
  );
}
