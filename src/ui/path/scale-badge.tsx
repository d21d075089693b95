/*
 * Shows a formatted score in a chip, in primary colours once the score is ready and in muted ones
 * until then.
 */
import { Chip } from '../inside/chip';
import { usePalette } from '../theme';

type ScaleBadgeProps = {
  score?: { notReady?: boolean } | null;
  /** The formatted score. */
  text: string;
};

export function ScaleBadge({ score, text }: ScaleBadgeProps) {
  const { colors } = usePalette();
  // The loose comparison catches null and undefined alike, and a score that lacks the flag counts
  // as ready.
  const isReady = score != null && !score.notReady;
  const pair = isReady ? { fg: colors.primaryInk, bg: colors.primarySoft } : { fg: colors.muted, bg: colors.chip };
  return <Chip pair={pair} icon="chart" iconSize={13} label={text} />;
}
