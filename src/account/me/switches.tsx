import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { stopGuide } from '@/voice/guide/guide-voice';
import { useGuideSetting } from '@/voice/guide/use-guide';
import { SwitchRow } from '../rows';
import { useSavedSwitch } from '../use-saved-switch';

export function GuideSwitch() {
  const { t } = useTranslation();
  const [isOn, setOn] = useGuideSetting();
  const change = (on: boolean) => {
    setOn(on);
    if (!on) stopGuide();
  };
  return (
    <SwitchRow divider title={t('guideVoice.title')} subtitle={t('guideVoice.note')} value={isOn} onChange={change} />
  );
}

export function NewsSwitch({ isOnAtFirst }: { isOnAtFirst: boolean }) {
  const { t } = useTranslation();
  const state = useState(isOnAtFirst);
  const saved = useSavedSwitch('newsEmails', state);
  return <SwitchRow title={t('me.news.title')} subtitle={t('me.news.note')} {...saved} />;
}
