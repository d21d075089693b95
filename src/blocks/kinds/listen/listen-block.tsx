/*
 * Plays the lines of a listening block above its questions. One player state feeds the Player, the
 * Silence notice and the transcript, while QuestionBlock runs the questions and says when they are
 * graded.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { BlockKindProps } from '@/block-kit';
import { Button, TapShield } from '@/ui';
import { Silence } from '@/voice/playback/silence';
import { useLinePlayer } from '@/voice/playback/use-line-player';
import { QuestionBlock } from '../../questions/question-block';
import { Player } from './player';
import { Transcript } from './transcript';

export function ListenBlock({ block, submit, ...host }: BlockKindProps<'listen'>) {
  const { t } = useTranslation();
  // `stop` is kept out of what is spread into Player, which has no such prop.
  const { stop, ...player } = useLinePlayer(block.lines);
  const [showsTranscript, setShowsTranscript] = useState(false);

  // Handed over through `after`, which gives it out only once the answers are graded, so the text
  // can't be read while answering.
  const transcript = (
    <>
      <TapShield>
        <Button
          label={t(showsTranscript ? 'blocks.listen.hideTranscript' : 'blocks.listen.showTranscript')}
          variant="secondary"
          size="sm"
          onPress={() => setShowsTranscript(!showsTranscript)}
        />
      </TapShield>
      {showsTranscript && <Transcript lines={block.lines} current={player.current} />}
    </>
  );
  return (
    <QuestionBlock
      {...host}
      hint={t('blocks.listen.hint')}
      layer={block.layer}
      questions={block.questions}
      submit={(answer) => {
        // The sound ends before the answer goes out, so that no line plays on over the result.
        stop();
        return submit(answer);
      }}
      isSilent={player.hasFailed && !player.isHeard}
      after={(isGraded) => isGraded && transcript}
    >
      <Player {...player} lineCount={block.lines.length} />
      <Silence sound={player} />
    </QuestionBlock>
  );
}
