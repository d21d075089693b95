/*
 * Opens the word list filtered by the route: an unknown status becomes 'learned', and `tier`
 * counts only when it is all digits, such as '12'.
 */
import { useTextParams } from '@/shell/navigation/route-params';
import { WORD_STATUSES } from '@/vocab/progress/words/status-tabs';
import { WordsScreen } from '@/vocab/progress/words/words-screen';

export default function WordsRoute() {
  // The '' default fails the digit test, so an absent tier arrives as undefined and not as 0.
  const { status, tier = '', name, ext } = useTextParams();
  return (
    <WordsScreen
      key={`${status} ${tier} ${ext}`}
      firstStatus={WORD_STATUSES.find((known) => known === status) ?? 'learned'}
      tier={/^\d+$/.test(tier) ? Number(tier) : undefined}
      tierId={name}
      ext={ext === '1' || undefined}
    />
  );
}
