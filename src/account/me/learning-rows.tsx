/*
 * Lists the learning settings of the Me tab, from the sound map to the news emails. Some rows lead
 * to other screens and the rest change a setting in place. Remote config and path access decide
 * which of the optional rows appear, while the profile supplies the sound map summary and the
 * first state of the news switch.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { LOCALE_NAMES } from '@/core/i18n/locales';
import { useRemoteConfig } from '@/core/remote-config';
import type { Profile } from '@/services/http/account/profile.records';
import type { LanguageCatalog } from '@/shell/languages/language-catalog';
import { useCurrentLocale } from '@/shell/languages/language-names';
import { LanguagePicker } from '@/shell/languages/language-picker';
import { usePathEnabled } from '@/shell/navigation/path-access';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { ListRow } from '@/ui';
import { useVoiceMode } from '@/voice/listening/voice-mode';
import { ReminderSwitch } from '../reminder-switch';
import { Group } from '../rows';
import { GoalRow } from './goal-row';
import { L1Row } from './l1-row';
import { GuideSwitch, NewsSwitch } from './switches';

/**
 * The profile must be loaded, but the catalog may still be undefined: the first language row then
 * shows its value and can't be opened.
 */
export function LearningRows({ profile, catalog }: { profile: Profile; catalog: LanguageCatalog | undefined }) {
  const { t } = useTranslation();
  const router = useRouter();
  // The reminder time is used here only to fill in the text of the switch.
  const { voice, guide, defaultReminderTime: time } = useRemoteConfig();
  const isPathOpen = usePathEnabled();
  // Read even when the voice row is hidden, because hooks must run in the same order at each
  // render.
  const [voiceMode] = useVoiceMode();
  return (
    <Group>
      <ListRow
        divider
        title={t('me.soundMap.title')}
        subtitle={t('me.soundMap.summary', profile.soundMap)}
        onPress={() => router.navigate('/lab/phoneme-map')}
      />
      {isPathOpen && (
        <ListRow
          divider
          title={t('explore.entry.title')}
          subtitle={t('explore.entry.caption')}
          onPress={() => router.navigate(PATH_ROUTES.explore)}
        />
      )}
      <ListRow
        divider
        title={t('skills.rowTitle')}
        subtitle={t('skills.rowNote')}
        onPress={() => router.navigate('/me/skills')}
      />
      <GoalRow />
      {voice.autoListen && (
        <ListRow
          divider
          title={t('voiceMode.title')}
          value={t(`voiceMode.${voiceMode}.title`)}
          onPress={() => router.navigate('/me/voice')}
        />
      )}
      <LocaleRow />
      <L1Row catalog={catalog} />
      {guide.enabled && <GuideSwitch />}
      <ReminderSwitch title={t('me.reminder.title')} planned={t('me.reminder.at', { time })} />
      <NewsSwitch isOnAtFirst={profile.newsEmails} />
    </Group>
  );
}

/**
 * Keeps the open state to itself, so opening the picker doesn't render the whole group again. The
 * picker reports only its closing; the row gets the language it shows from useCurrentLocale.
 */
function LocaleRow() {
  const { t } = useTranslation();
  const locale = useCurrentLocale();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <ListRow
        divider
        title={t('me.language.title')}
        subtitle={t('me.language.note')}
        value={LOCALE_NAMES[locale]}
        onPress={() => setOpen(true)}
      />
      <LanguagePicker visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}
