/*
 * Loads a library text, shows it with its questions and sends the answers to be graded. The outer
 * screen handles loading and failure, and mounts `OpenItem` only with a ready item. There the
 * answers collect in state as the questions report them, and `submit` sends them with the time
 * taken. The result that comes back switches the footer and gives the questions their verdicts.
 */
import { useNavigation } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { blockErrorText } from '@/block-kit';
import { activeNow } from '@/core/active-time';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import type { LibraryText } from '@/services/http/home/library.records';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { useExit } from '@/shell/navigation/way-out';
import { useAction } from '@/shell/use-action';
import { Banner, Button, DataPending, Header, PageTitle, Screen, TapShield, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { KINDS } from '../kinds';
import { Passage } from './passage';
import { Questions } from './questions';

async function openItem(itemId: string) {
  // Read before the request starts; after the `await`, the time spent loading would be missing
  // from what `submit` reports.
  const openedAt = activeNow();
  return { item: await services.library.item(itemId), openedAt };
}

export function LibraryItemScreen({ itemId }: { itemId: string }) {
  const close = useGoBack(PATH_ROUTES.library);
  const opened = useAsync(() => openItem(itemId));
  // The open item is a component of its own, so its answers and result begin empty when the load
  // is ready, and its hooks don't depend on the branch taken here.
  if (opened.status === 'ready') return <OpenItem {...opened.data} />;
  return (
    <Screen spacing={16}>
      <Header leading="back" onLeadingPress={close} />
      <DataPending load={opened} layout="text" />
    </Screen>
  );
}

/** Whether the way back leads to the library, as it does without a screen below. */
function useIsFromLibrary() {
  // The last route is this screen, so the second last is the one below. With a single route
  // `at(-2)` gives undefined, which counts as the library.
  const below = useNavigation().getState()?.routes.at(-2);
  return !below || below.name === 'library/index';
}

function OpenItem({ item, openedAt }: { item: LibraryText; openedAt: number }) {
  const { t } = useTranslation();
  const { skills } = usePalette();
  // Keyed by question number, as in { 1: '11 ', 2: 'B' }. A question not yet touched has no key.
  const [answers, setAnswers] = useState<Readonly<Record<string, string>>>({});
  const [result, setResult] = useState<BlockResult | null>(null);
  const sending = useAction();
  const isFromLibrary = useIsFromLibrary();
  // Holds from the second question touched until there is a result. Keys are counted, not texts,
  // so an answer that was emptied again still counts.
  const { exit } = useExit(PATH_ROUTES.library, () => !result && Object.keys(answers).length > 1);
  // Blank text counts as unanswered. An item without questions is complete from the start, since
  // `every` is true for an empty list.
  const isComplete = item.questions.every(({ n }) => answers[n]?.trim());

  function answer(key: string, text: string) {
    // The verdicts are for what was sent.
    if (!sending.busy) setAnswers((before) => ({ ...before, [key]: text }));
  }
  const submit = () =>
    void sending.run('library.submit', async () => {
      // The difference is divided by 1000, so 90,000 goes out as 90. If the call fails, `result`
      // stays null and the answers stay as they are: the footer shows the failure, and the same
      // button tries again.
      setResult(await services.library.submit(item.id, answers, (activeNow() - openedAt) / 1000));
    });

  // Once there is a result, the way out takes the place of the submit button, so the same answers
  // can't be sent twice from here.
  const footer = result ? (
    <TapShield>
      <Button label={t(isFromLibrary ? 'library.back' : 'common.back')} onPress={exit} />
    </TapShield>
  ) : (
    <View style={styles.submit}>
      {sending.failure && <Banner variant="warn" message={blockErrorText(t, sending.failure.error)} />}
      {!isComplete && (
        <Text variant="caption" tone="muted" style={styles.hint}>
          {t('library.answerAll')}
        </Text>
      )}
      <Button label={t('library.submit')} disabled={!isComplete || sending.busy} onPress={submit} />
    </View>
  );
  return (
    <Screen avoidKeyboard spacing={16} footer={footer}>
      <Header leading="back" onLeadingPress={exit} />
      <View style={styles.title}>
        <Text variant="overline" style={{ color: skills[KINDS[item.kind].skill].fg }}>
          {t(`library.kind.${item.kind}`)}
        </Text>
        <PageTitle title={item.title} sub={item.summary} subVariant="small" />
      </View>
      <Passage item={item} />
      <Questions questions={item.questions} answers={answers} onAnswer={answer} result={result} />
    </Screen>
  );
}

const styles = StyleSheet.create({ title: { gap: 4 }, submit: { gap: 8 }, hint: { textAlign: 'center' } });
