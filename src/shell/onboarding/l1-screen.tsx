/*
 * Asks for the learner's first language and saves it. Until the catalog is ready there is neither
 * a grid nor a button. A tap in the grid changes only local state; the button sends the code
 * through `saveAnswer`, and only after that is it set as the first language and the onboarding
 * goes on. A refusal keeps the learner here with a banner.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { baseLanguage } from '@/core/language-tag';
import { KEYS, storage } from '@/core/storage';
import { setLearnerL1 } from '@/core/target';
import { Banner, Button, DataPending, PageTitle, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { type LanguageCatalog, useLanguageCatalog } from '../languages/language-catalog';
import { L1Grid } from '../languages/language-grids';
import { useCurrentLocale } from '../languages/language-names';
import { useStillHere } from '../navigation/still-here';
import { useAction } from '../use-action';
import { OnboardingHeader } from './onboarding-header';
import { saveAnswer } from './pending-saves';
import { useContinue } from './use-continue';

/** The first language that is chosen at first: the stored one, else the one that the interface speaks. */
export function initialL1(
  catalog: LanguageCatalog,
  uiLocale: string,
  stored = storage.getText(KEYS.l1),
): string | undefined {
  // Languages that aren't open yet can never be chosen at first, even when one of them is stored.
  const open = catalog.l1Options.filter((option) => option.status === 'open').map((option) => option.l1);
  // With ko and vi open, a stored "th" and the locale "vi-VN" give "vi": "th" isn't open, and the
  // locale is cut to its base language. If neither fits, the first open one is taken, and with
  // none open the result is undefined.
  return [stored, baseLanguage(uiLocale)].find((code) => code !== undefined && open.includes(code)) ?? open[0];
}

export function L1Screen() {
  const { t } = useTranslation();
  useGuide('l1Pick');
  const locale = useCurrentLocale();
  const catalog = useLanguageCatalog();
  const isStillHere = useStillHere();
  const { continueFrom } = useContinue();
  const [picked, setPicked] = useState<string>();
  const { busy: isBusy, failed: isRejected, run } = useAction();
  // Worked out at each render and not kept in state, so the first choice appears as soon as the
  // catalog arrives, and a tap takes precedence from then on.
  const chosen = catalog.status === 'ready' ? (picked ?? initialL1(catalog.data, locale)) : undefined;

  const save = (code: string) =>
    run('onboarding.l1', async () => {
      // This throws only when the gateway refuses the code, and then nothing below runs. A lost
      // connection doesn't throw, so the learner can go on offline.
      await saveAnswer('l1', code);
      // The learner may have left during the wait; a late answer must then neither set the
      // language nor move them on.
      if (isStillHere()) {
        setLearnerL1(code);
        continueFrom('l1');
      }
    });

  const footer = (
    <Button
      label={t('common.continue')}
      disabled={chosen === undefined || isBusy}
      onPress={() => chosen !== undefined && void save(chosen)}
    />
  );
  return (
    <Screen footer={catalog.status === 'ready' ? footer : undefined}>
      <OnboardingHeader step="l1" />
      <PageTitle gap={8} title={t('l1Pick.title')} sub={t('l1Pick.sub')} />
      <DataPending load={catalog} failedText={t('l1Pick.loadFailed')} />
      {catalog.status === 'ready' && (
        <>
          <L1Grid options={catalog.data.l1Options} selected={chosen ?? ''} onSelect={setPicked} />
          <Text variant="caption" tone="muted">
            {t('l1Pick.footnote')}
          </Text>
        </>
      )}
      {isRejected && <Banner variant="warn" message={t('l1Pick.rejected')} />}
    </Screen>
  );
}
