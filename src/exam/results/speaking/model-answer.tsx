/*
 * Offers a model answer to one of the section's speaking questions, folded away behind a button.
 * The learner's goal is fetched from the exam's home, and together with the section's band it
 * decides which answer is picked. Opened, the card shows the question, the text and a button that
 * plays it aloud.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useTarget } from '@/core/target';
import { useAsync } from '@/core/use-async';
import { waitBriefly } from '@/core/wait';
import { services } from '@/services';
import type { SpeakingSection } from '@/services/http/exam/exam-speaking.records';
import { Button, Card, Text } from '@/ui';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { pickModelAnswer } from './pick-model-answer';

export function ModelAnswer({ exam, section }: { exam: string; section: SpeakingSection }) {
  const { t } = useTranslation();
  const scale = useBandTexts();
  const [target] = useTarget();
  const [isOpen, setOpen] = useState(false);
  const playback = usePlayback();
  // The goal only picks the answer. One that came later would take it from a learner who is reading.
  const home = useAsync(() => waitBriefly(services.exam.home(exam)));

  // Nothing is drawn until the goal is known or given up on, so the answer can't change once it is
  // on screen.
  if (home.status === 'loading') return null;
  // A failed request or a home without a goal is no error here: the choice then rests on the band
  // alone.
  const goal = home.status === 'ready' ? home.data?.goal?.targetBand : null;
  const model = pickModelAnswer(section.modelAnswers, { goal, band: section.score?.band });
  // This happens when there is no answer with any text in it.
  if (model === null) return null;

  const band = scale.band(model.score);
  const title = t('exam.speaking.model.title', { band });
  // The question may not be found among the parts; the card then leaves out its line and still
  // shows the answer.
  const question = section.parts.flatMap((part) => part.questions).find(({ id }) => id === model.questionId);
  // 'model' is the name under which this card starts its playback, so sound started under another
  // name does not turn the button into a stop button.
  const isPlaying = playback.playing === 'model';
  const toggle = () => {
    // Its stop button goes with the card.
    if (isPlaying) playback.stop();
    setOpen(!isOpen);
  };

  return (
    <>
      <Button
        label={isOpen ? t('exam.speaking.model.hide') : t('exam.speaking.model.show', { band })}
        variant="secondary"
        onPress={toggle}
      />
      {isOpen && (
        <Card role="group" accessibilityLabel={title} style={styles.card}>
          <Text variant="overline" tone="muted">
            {title}
          </Text>
          {question?.text ? (
            <Text variant="small" tone="soft">
              {t('exam.speaking.model.question', { text: question.text })}
            </Text>
          ) : null}
          <Text language={target}>{model.text}</Text>
          <Button
            label={t(isPlaying ? 'exam.speaking.model.stop' : 'exam.speaking.model.listen')}
            icon={isPlaying ? 'pause' : 'speaker'}
            variant="secondary"
            size="md"
            onPress={() => playModel(playback, 'model', { text: model.text })}
          />
          <Text variant="caption" tone="muted">
            {t('exam.speaking.model.note')}
          </Text>
        </Card>
      )}
    </>
  );
}

const styles = StyleSheet.create({ card: { gap: 10 } });
