/*
 * Has the learner write a short text on a prompt and sends it, or sends null when they can't
 * write. The text lives in a draft that is given up only after the sending has succeeded, so a
 * failure loses nothing. Success marks the writing as done in the session's path, which comes back
 * as `writing.done` and ends the part. Both buttons use the same `send`, so a lost reply is
 * handled alike for a text and for null.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { services } from '@/services';
import { failureText } from '@/services/failure-text';
import type { PlacementPath } from '@/services/http/placement/placement.records';
import { useLossQuestion } from '@/shell/navigation/way-out';
import { useAction } from '@/shell/use-action';
import { useDraft } from '@/shell/use-draft';
import { Button, Card, ErrorLine, PageTitle, Screen, Text } from '@/ui';
import { TextField } from '@/ui/forms/text-field';
import { usePalette } from '@/ui/theme';
import { updatePlacementPath, watchRun } from '../placement-session';
import { restoreText, textDraft } from '../text-draft';
import { type PartActions, usePartDone } from './part';
import { TestHeader } from './test-header';
import { useFirstAnswer } from './use-first-answer';

export function WritingPart({ writing, onDone, ...actions }: PartActions & { writing: PlacementPath['writing'] }) {
  const { t, i18n } = useTranslation();
  const { colors, skills } = usePalette();
  // `writing.prompt` is read here, above the check for `done`, so it must be there for a finished
  // part as well.
  const { value, change, finish } = useDraft(...textDraft(), (stored) => restoreText(stored, writing.prompt.id));
  const { text } = value;
  const { busy, failure, run } = useAction();
  const askBeforeLoss = useLossQuestion();
  usePartDone(writing.done, onDone);

  // Null stands for "can't write" and ends the part just as a text does.
  async function submit(answer: string | null) {
    const isSameRun = watchRun();
    await services.placement.submitWriting(writing.prompt.id, answer);
    if (isSameRun()) updatePlacementPath({ writingDone: true });
  }
  // The gateway keeps the first answer. If a reply is lost and the learner then changes the text,
  // or gives up, this check on the path tells whether the first one had arrived.
  const sendOnce = useFirstAnswer(submit, (path) => path.writing.done);

  if (writing.done) return null;
  const { prompt, hint, minSentences, maxSentences, maxChars } = writing.prompt;
  // Blanks alone count as nothing written. The trimmed text is what gets sent, while the counter
  // and the limit go by the raw one: two blanks, "Hi" and one more blank count as 5 characters,
  // but 2 are sent. Trimming also means that a blank added before a second try doesn't make it a
  // different answer.
  const written = text.trim();
  async function send(answer: string | null) {
    // The order matters: finishing the draft before the result is known would take the text from a
    // learner whose sending failed.
    if (await run('placement.writing', () => sendOnce(answer))) finish();
  }
  const sendNothing = () => void send(null);

  // Giving up asks first only when there is text to lose. With no questions to count, the bar just
  // steps from 0.1 to 0.5 once something is written.
  return (
    <Screen
      spacing={16}
      avoidKeyboard
      hideFooterOnKeyboard
      footer={
        <>
          {failure && (
            <ErrorLine
              centered
              variant="caption"
              message={t(failureText(failure.error, 'sending', { network: 'placementV2.writing.sendFailed' }))}
            />
          )}
          <Button
            label={t('placementV2.writing.submit')}
            disabled={written === '' || busy}
            onPress={() => void send(written)}
          />
          <Button
            variant="text"
            label={t('placementV2.writing.cantWrite')}
            disabled={busy}
            onPress={() =>
              written === '' ? sendNothing() : askBeforeLoss(sendNothing, t('placementV2.writing.cantWrite'))
            }
          />
        </>
      }
    >
      <TestHeader {...actions} progress={written === '' ? 0.1 : 0.5} progressLabel={t('placementV2.writing.title')} />
      <PageTitle
        title={t('placementV2.writing.title')}
        sub={t('placementV2.writing.instructions', { min: minSentences, max: maxSentences })}
      />
      <Card style={[styles.task, { borderLeftWidth: 4, borderLeftColor: skills.writing.fg }]}>
        <Text weight="semibold">{prompt}</Text>
        {hint ? (
          <Text variant="small" tone="muted">
            {hint}
          </Text>
        ) : null}
      </Card>
      <View style={styles.answer}>
        <TextField
          multiline
          value={text}
          onChangeText={(typed) => change({ text: typed })}
          maxLength={maxChars}
          autoCorrect={false}
          spellCheck={false}
          placeholder={t('placementV2.writing.placeholder')}
          placeholderTextColor={colors.muted}
          accessibilityLabel={t('placementV2.writing.inputA11y')}
          style={styles.field}
        />
        <Text variant="caption" tone="muted" style={styles.count}>
          {t('placementV2.writing.chars', {
            n: formatInteger(text.length, i18n.language),
            max: formatInteger(maxChars, i18n.language),
          })}
        </Text>
      </View>
      <Text variant="caption" tone="muted">
        {t('placementV2.writing.note')}
      </Text>
    </Screen>
  );
}

/**
 * `textAlignVertical` matters on Android, where the first line of a tall field would otherwise not
 * start at the top.
 */
const styles = StyleSheet.create({
  task: { gap: 6 },
  answer: { gap: 6 },
  field: { minHeight: 150, padding: 14, fontSize: 16, lineHeight: 24, textAlignVertical: 'top' },
  count: { alignSelf: 'flex-end' },
});
