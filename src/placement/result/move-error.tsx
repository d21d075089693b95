import { useTranslation } from 'react-i18next';
import { failureText } from '@/services/failure-text';
import { ErrorLine } from '@/ui';

/** Why a higher result hasn't moved the learner up. */
export function MoveError({ error }: { error: unknown }) {
  const { t } = useTranslation();
  const message = t(failureText(error, 'sending', { network: 'placementV2.retake.moveFailed' }));
  return <ErrorLine centered variant="caption" message={message} />;
}
