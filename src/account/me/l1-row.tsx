/*
 * Shows the learner's first language and changes it in a bottom sheet. The new value is stored
 * only after the save has succeeded; until then the grid is dimmed and marks the pick. A failure
 * leaves the sheet open with a warning and the old language selected.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useL1 } from '@/core/target';
import type { LanguageCatalog } from '@/shell/languages/language-catalog';
import { L1Grid } from '@/shell/languages/language-grids';
import { titleName, useCurrentLocale } from '@/shell/languages/language-names';
import { changeAnswer, isRefusal } from '@/shell/onboarding/pending-saves';
import { currentSession } from '@/shell/session-end';
import { useAction } from '@/shell/use-action';
import { Banner, BottomSheet, ListRow } from '@/ui';

export function L1Row({ catalog }: { catalog: LanguageCatalog | undefined }) {
  const { t } = useTranslation();
  const locale = useCurrentLocale();
  const [l1, setL1] = useL1();
  const [isOpen, setOpen] = useState(false);
  // Shown only while saving, so after a failure the selection falls back to l1 by itself.
  const [picked, setPicked] = useState(l1);
  const { busy, failure, run } = useAction();
  const trouble = failure && (isRefusal(failure.error) ? 'l1Pick.rejected' : 'me.settingsFailed.title');
  const options = catalog?.l1Options ?? [];
  const title = t('me.l1.title');
  const note = t('me.l1.note');

  const choose = (code: string) =>
    run('settings.l1', async () => {
      // Remembered before the wait. If the session has changed by the time the answer comes, the
      // choice must not be written into the new one.
      const session = currentSession();
      setPicked(code);
      // Picking the current language sends nothing and just closes the sheet. A rejection skips
      // the lines below.
      if (code !== l1) await changeAnswer('l1', code, l1);
      if (session === currentSession()) setL1(code);
      setOpen(false);
    });

  return (
    <>
      <ListRow
        divider
        title={title}
        subtitle={note}
        value={titleName(t, locale, l1, options.find((option) => option.l1 === l1)?.name)}
        onPress={catalog && (() => setOpen(true))}
      />
      <BottomSheet visible={isOpen} onClose={() => setOpen(false)} title={title} description={note}>
        {trouble && <Banner variant="warn" message={t(trouble)} />}
        <View aria-busy={busy} style={busy && styles.saving}>
          <L1Grid options={options} selected={busy ? picked : l1} onSelect={(code) => void choose(code)} />
        </View>
      </BottomSheet>
    </>
  );
}

const styles = StyleSheet.create({ saving: { opacity: 0.6 } });
