import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useL1 } from '@/core/target';
import type { LanguageCatalog } from '@/shell/languages/language-catalog';
import { L1Grid } from '@/shell/languages/language-grids';
import { titleName, useCurrentLocale } from '@/shell/languages/language-names';
import { isRefusal, saveAnswerOrFail } from '@/shell/onboarding/pending-saves';
import { currentSession } from '@/shell/session-end';
import { Banner, BottomSheet, ListRow } from '@/ui';

export function L1Row({ catalog }: { catalog: LanguageCatalog | undefined }) {
  const { t } = useTranslation();
  const locale = useCurrentLocale();
  const [l1, setL1] = useL1();
  const [isOpen, setOpen] = useState(false);
  const [saving, setSaving] = useState<string | null>(null);
  const [trouble, setTrouble] = useState<'l1Pick.rejected' | 'me.settingsFailed.title' | null>(null);
  const options = catalog?.l1Options ?? [];
  const title = t('me.l1.title');
  const note = t('me.l1.note');

  const choose = async (code: string) => {
    if (saving !== null) return;
    if (code === l1) return setOpen(false);
    const session = currentSession();
    setSaving(code);
    setTrouble(null);
    try {
      await saveAnswerOrFail('l1', code);
      if (session === currentSession()) setL1(code);
      setOpen(false);
    } catch (error) {
      setTrouble(isRefusal(error) ? 'l1Pick.rejected' : 'me.settingsFailed.title');
    }
    setSaving(null);
  };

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
        <View aria-busy={saving !== null} style={saving !== null && styles.saving}>
          <L1Grid options={options} selected={saving ?? l1} onSelect={(code) => void choose(code)} />
        </View>
      </BottomSheet>
    </>
  );
}

const styles = StyleSheet.create({ saving: { opacity: 0.6 } });
