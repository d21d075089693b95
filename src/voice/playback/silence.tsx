import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Banner } from '@/ui';
import type { AskedSound } from './use-asked-sound';

type SilenceProps = {
  sound: Pick<AskedSound, 'isHeard' | 'hasFailed'>;
  /** The way on for a learner to whom nothing will sound. */
  children?: ReactNode;
};

/** Says why no answer counts: there was nothing to hear. */
export function Silence({ sound: { isHeard, hasFailed }, children }: SilenceProps) {
  const { t } = useTranslation();
  if (isHeard || !hasFailed) return null;
  return (
    <>
      <Banner variant="warn" message={t('vocabProgress.sizeTest.silent')} />
      {children}
    </>
  );
}
