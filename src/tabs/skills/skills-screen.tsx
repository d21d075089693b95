/*
 * Loads the skills board and shows it with a footer that toggles the history and shares the result
 * as text. The load's status drives the page: a wait block, a warning with a retry, or the board.
 * The history switch is kept here and not in Board, because the footer's label and the screen's
 * scrolling depend on it too.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { useAsync } from '@/core/use-async';
import { shareMessage } from '@/platform/share';
import { services } from '@/services';
import { failureText } from '@/services/failure-text';
import { useGoBack } from '@/shell/navigation/go-back';
import { useAction } from '@/shell/use-action';
import { Button, Header, PageTitle, RetryWarning, Screen, WaitBlock } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { Board } from './board';
import { hasAnyData } from './skill-gains';
import { shareText } from './skill-texts';

export function SkillsScreen() {
  const { t, i18n } = useTranslation();
  useGuide('skills');
  const goBack = useGoBack('/me');
  const skills = useAsync(() => services.skills.list());
  const share = useAction();
  const [showsHistory, setShowsHistory] = useState(false);
  // Null until the load is ready, so the title, the footer and the board below need to test this
  // one value only.
  const board = skills.status === 'ready' ? skills.data : null;

  // A board on which nothing is measured gets no footer at all, which also keeps shareText from
  // being run on it. The label names what the next press does, so it changes together with
  // showsHistory.
  const footer = board && hasAnyData(board) && (
    <View style={styles.buttons}>
      <Button
        variant="secondary"
        label={t(showsHistory ? 'skills.hideHistory' : 'skills.history')}
        onPress={() => setShowsHistory(!showsHistory)}
        style={styles.button}
      />
      <Button
        label={t('skills.share')}
        onPress={() =>
          void share.run('skills.share', () =>
            shareMessage(shareText(t, board, i18n.language), t('skills.shareByHand')),
          )
        }
        style={styles.button}
      />
    </View>
  );
  // The title can name the target language only once the board is there; while loading, and after
  // a failure, the general title stands in its place.
  return (
    <Screen spacing={16} followsEnd={showsHistory} footer={footer}>
      <Header leading="back" onLeadingPress={goBack} />
      <PageTitle title={board ? t('skills.title', { target: targetName(t, board.target) }) : t('screens.skills')} />
      {skills.status === 'loading' && <WaitBlock layout="cards" label={t('skills.loading')} onRetry={skills.reload} />}
      {skills.status === 'error' && (
        <RetryWarning
          size="sm"
          message={t(failureText(skills.error, 'loading', { network: 'skills.failed' }))}
          onRetry={skills.reload}
        />
      )}
      {board && <Board board={board} showsHistory={showsHistory} />}
    </Screen>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
