/*
 * Shows ideas for a reply in a bottom sheet: the list once it is ready, and until then the loading
 * text or a warning with a retry. The note and the close button stand below in either case.
 */
import { useTranslation } from 'react-i18next';
import type { ReplySuggestion } from '@/services/http/conversation/conversation.records';
import { BottomSheet, Button, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { HelpPending } from './help-pending';
import { SuggestionList } from './suggestion-list';
import type { HelpLoad } from './use-conversation-help';

type SuggestionsSheetProps = {
  visible: boolean;
  state: HelpLoad<ReplySuggestion[]>;
  onClose: () => void;
  onPlay: (item: ReplySuggestion) => void;
  onRetry: () => void;
};

export function SuggestionsSheet({ visible, state, onClose, onPlay, onRetry }: SuggestionsSheetProps) {
  const { t } = useTranslation();
  // A hook has to run on each render, even with the sheet closed, so the visibility is passed in
  // as a condition instead of being tested around the call.
  useGuide('convSuggestions', { when: visible });
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={t('convHelp.suggestTitle')}
      description={t('convHelp.suggestSub')}
    >
      {state.status === 'ready' ? (
        <SuggestionList withLengths items={state.data} onPlay={onPlay} />
      ) : (
        <HelpPending load={state} loadingText={t('convHelp.loading')} offline="convHelp.failed" onRetry={onRetry} />
      )}
      <Text variant="caption" tone="muted">
        {t('convHelp.suggestNote')}
      </Text>
      <Button variant="secondary" label={t('convHelp.close')} onPress={onClose} />
    </BottomSheet>
  );
}
