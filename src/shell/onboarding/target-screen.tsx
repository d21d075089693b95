/*
 * Lets the learner choose among the languages in the catalog. A tap in the picker changes local
 * state only; Continue stores the choice through chooseTarget and then leaves the step through
 * continueFrom. The footer waits for the catalog, because before that there is no telling which
 * languages are open.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useTarget } from '@/core/target';
import { Banner, Button, DataPending, PageTitle, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { useLanguageCatalog } from '../languages/language-catalog';
import { TargetPicker } from '../languages/language-grids';
import { L1Chip } from './l1-chip';
import { OnboardingHeader } from './onboarding-header';
import { chooseTarget, hrefOf } from './steps';
import { useContinue } from './use-continue';

export function TargetScreen() {
  const { t } = useTranslation();
  useGuide('targetPick');
  const router = useRouter();
  const [target] = useTarget();
  const catalog = useLanguageCatalog();
  const { continueFrom } = useContinue();
  const [picked, setPicked] = useState<string>();

  const options = catalog.status === 'ready' ? catalog.data.available : [];
  const open = options.filter((option) => option.status === 'open').map((option) => option.target);
  // The learner's tap comes first, then the stored target if it is open, then the first open one.
  // With 'de' stored and ['es', 'fr'] open, 'es' is preselected. With none open and no tap, it
  // stays undefined and Continue is disabled.
  const chosen = catalog.status === 'ready' ? (picked ?? (open.includes(target) ? target : open[0])) : undefined;
  const choose = (code: string) => {
    // Stored first, since continueFrom works out the next step from storage.
    chooseTarget(code);
    continueFrom('target');
  };

  const footer = (
    <Button
      label={t('common.continue')}
      disabled={chosen === undefined}
      onPress={() => chosen !== undefined && choose(chosen)}
    />
  );
  return (
    <Screen footer={catalog.status === 'ready' ? footer : undefined}>
      <OnboardingHeader step="target" />
      <PageTitle gap={8} title={t('targetPick.title')} sub={t('targetPick.sub')} />
      <DataPending load={catalog} failedText={t('targetPick.loadFailed')} />
      {catalog.status === 'ready' && (
        <>
          <L1Chip catalog={catalog.data} onChange={() => router.dismissTo(hrefOf('l1'))} />
          <TargetPicker options={options} selected={chosen ?? null} onSelect={setPicked} />
          {open.length === 0 && <Banner variant="warn" message={t('targetPick.noneOpen')} />}
        </>
      )}
    </Screen>
  );
}
