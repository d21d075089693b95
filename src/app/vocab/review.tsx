/*
 * Opens the review, limited to grammar only when `only` is exactly 'grammar'; a switch between the
 * two mounts it anew.
 */
import { useTextParams } from '@/shell/navigation/route-params';
import { ReviewScreen } from '@/vocab/review/review-screen';

export default function ReviewRoute() {
  const only = useTextParams().only === 'grammar' ? 'grammar' : undefined;
  return <ReviewScreen key={only} only={only} />;
}
