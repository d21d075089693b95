import { useTranslation } from 'react-i18next';
import { Banner } from '@/ui';
import type { AskedSound } from './use-asked-sound';

/** Says why no answer counts: there was nothing to hear. */
export function Silence({ sound: { isHeard, hasFailed } }: { sound: Pick<AskedSound, 'isHeard' | 'hasFailed'> }) {
  const { t } = useTranslation();
  if (isHeard || !hasFailed) return null;
  return <Banner variant="warn" message={t('vocabProgress.sizeTest.silent')} />;
}
