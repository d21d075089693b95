/*
 * Keeps no choice of its own: the version comes in from the parent, and a press goes out through
 * `onChange`, upon which the parent swaps the text. The pair of bands needs a comparison in the
 * grade, but the switch is there without one.
 */
import { useTranslation } from 'react-i18next';
import type { WritingTaskScore } from '@/services/http/exam/exam-writing.records';
import { ScorePair, SegmentedControl, Text } from '@/ui';
import { useBandTexts } from '../../kit/band/use-band-texts';

export type Version = 'first' | 'rewrite';

type VersionSwitchProps = Pick<WritingTaskScore, 'compare'> & {
  version: Version;
  onChange: (version: Version) => void;
};

/** The bands of both versions of a task, and the switch between their texts. */
export function VersionSwitch({ compare, version, onChange }: VersionSwitchProps) {
  const { t } = useTranslation();
  const scale = useBandTexts();
  // Tests for null alone, so a band of 0 is still written as a band and only a version without one
  // gets the text for that.
  const write = (band: number | null) => (band === null ? t('exam.writing.result.noBand') : scale.band(band));
  return (
    <>
      {compare && (
        <ScorePair
          first={{ label: t('blockWrite.compare.first'), value: write(compare.first.band) }}
          second={{ label: t('blockWrite.compare.second'), value: write(compare.second.band) }}
        />
      )}
      <Text variant="caption" tone="muted">
        {t('exam.writing.result.rewriteNote')}
      </Text>
      <SegmentedControl
        options={[
          { value: 'first', label: t('exam.writing.result.showFirst') },
          { value: 'rewrite', label: t('exam.writing.result.showRewrite') },
        ]}
        value={version}
        onChange={onChange}
      />
    </>
  );
}
