/*
 * Shows how a graded sentence went. `overallLevel` reduces the result to one level, which picks
 * the box's colour, the note and whether a listen button is offered. The title quotes what was
 * heard, or `text` where `heard` is empty.
 */
import { useTranslation } from 'react-i18next';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { ListenChip } from './listen-chip';
import { overallLevel } from './overall-level';
import { SayResultView } from './say-result-view';
import type { SpokenAnswer } from './use-scored-say';
import { Verdict } from './verdict';

/** A sentence that was said in the right words, and how clear each of them was. */
export function HeardSentence({ answer: { heard, text, result } }: { answer: SpokenAnswer }) {
  const { t } = useTranslation();
  const playback = usePlayback();
  // 'near' still passes here: with no bad count and one 'near' word the box is the ok one, and the
  // button to hear the sentence stays away.
  const level = overallLevel(result);
  return (
    <Verdict
      ok={level !== 'bad'}
      title={t('vocab.frame.youSaid', { sentence: heard || text })}
      notes={[t(`vocab.say.sentence.${level}`)]}
    >
      <SayResultView result={result} />
      {level === 'bad' && (
        <ListenChip
          label={t('vocab.card.listenExample')}
          playing={playback.playing === 'sample'}
          onPress={() => playModel(playback, 'sample', { text })}
        />
      )}
    </Verdict>
  );
}
