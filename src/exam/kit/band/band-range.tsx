import { useTranslation } from 'react-i18next';
import { Text } from '@/ui';
import { useBandTexts } from './use-band-texts';

type BandRangeProps = { lo: number | null; hi: number | null; capped?: boolean; floored?: boolean };

/** How sure an estimate is: its range, or a note that it is only a bound. */
export function BandRange({ lo, hi, capped = false, floored = false }: BandRangeProps) {
  const { t } = useTranslation();
  const { band } = useBandTexts();

  let line: string;
  if (floored && hi !== null) line = t('exam.band.flooredNote', { band: band(hi) });
  else if (capped && lo !== null) line = t('exam.band.cappedNote', { band: band(lo) });
  else if (lo !== null && hi !== null) line = t('exam.band.range', { lo: band(lo), hi: band(hi) });
  else return null;

  return (
    <Text variant="small" tone="soft">
      {line}
    </Text>
  );
}
