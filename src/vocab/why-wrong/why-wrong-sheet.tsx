/*
 * Shows the explanation of a mistake in a bottom sheet, which is open while `info` is set.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { BottomSheet } from '@/ui';
import { WhyWrongBody } from './why-wrong-body';
import type { WhyWrongInfo } from './why-wrong-store';

export function WhyWrongSheet({ info, onClose }: { info: WhyWrongInfo | null; onClose: () => void }) {
  const { t } = useTranslation();
  // The sheet keeps its content while it slides away.
  const [shown, setShown] = useState(info);
  // Setting state while rendering redraws at once, before the old mistake is painted; the
  // comparison keeps this from looping.
  if (info && info !== shown) setShown(info);
  return (
    <BottomSheet visible={info !== null} title={t('vocab.why.title')} onClose={onClose}>
      {shown && <WhyWrongBody info={shown} onClose={onClose} />}
    </BottomSheet>
  );
}
