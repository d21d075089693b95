import { useFocusEffect } from 'expo-router';
import { useCallback, useRef, useState } from 'react';
import { services } from '@/services';
import type { Take } from '@/services/device.types';
import { logFailure } from '@/services/diagnostics-log';
import type { LabAssessment } from '@/services/http/lab/pronunciation-result.records';
import { useSpeakInput } from '@/voice/listening/speak-input';
import { useMicAllowed } from '@/voice/recording/use-mic-allowed';

/** Why there is no grade. */
export type GradeProblem = 'lane_busy' | 'network' | 'quality' | 'tooLong' | 'empty';
type Notice = GradeProblem | 'tooShort' | 'micOff';

type ReadAloudOptions = {
  /** Tells one sentence from another. */
  sentence: string;
  /** Names the screen in the log. */
  tag: 'lab' | 'ownSentence';
  maxSeconds: number;
  /** Nothing is read at the moment. */
  isOff?: boolean;
  grade: (take: Take) => Promise<LabAssessment>;
  onGraded: (result: LabAssessment, take: Take) => void;
  /** Both answer what to say about it here; null when another screen does. */
  onRefused: (error: unknown) => GradeProblem | null;
  onBadTake: (take: Take) => GradeProblem | null;
};

/** Records a sentence that the learner reads aloud and has it graded. */
export function useReadAloud(options: ReadAloudOptions) {
  const { sentence, tag, maxSeconds, isOff = false, grade, onGraded, onRefused, onBadTake } = options;
  const [isScoring, setIsScoring] = useState(false);
  const [notice, setNotice] = useState<Notice | null>(null);
  const [ungraded, setUngraded] = useState<{ sentence: string; take: Take } | null>(null);
  const awaited = useRef<Take | null>(null);
  // A take goes with its sentence, also when the learner returns to that one later.
  if (ungraded !== null && ungraded.sentence !== sentence) setUngraded(null);

  /** The learner goes on without the grade; when it comes, it concerns nobody. */
  const letGo = useCallback(() => {
    awaited.current = null;
    setIsScoring(false);
  }, []);
  useFocusEffect(useCallback(() => letGo, [letGo]));

  function submit(take: Take) {
    awaited.current = take;
    setUngraded(null);
    setIsScoring(true);
    setNotice(null);
    grade(take).then(
      (result) => {
        if (awaited.current !== take) return;
        letGo();
        onGraded(result, take);
      },
      (error: unknown) => {
        logFailure(`${tag}.assess`, error, take);
        if (awaited.current !== take) return;
        letGo();
        setUngraded({ sentence, take });
        setNotice(onRefused(error));
      },
    );
  }

  const input = useSpeakInput({
    kind: 'sentence',
    maxMs: maxSeconds * 1000,
    recorder: services.recorder,
    turn: sentence,
    paused: notice !== null && notice !== 'tooShort',
    disabled: isScoring || isOff,
    onComplete: (_durationMs, take) => {
      // The learner may have turned to something else while the recorder was finishing.
      if (!isOff) submit(take);
    },
    onTooShort: () => setNotice('tooShort'),
    onBadTake: (take) => setNotice(onBadTake(take)),
    onError: (error) => {
      logFailure(`${tag}.recorder`, error);
      setNotice(error.code === 'permission' ? 'micOff' : 'network');
    },
  });

  useMicAllowed(notice === 'micOff', () => setNotice(null));

  return {
    input,
    maxSeconds,
    isScoring,
    isTooShort: notice === 'tooShort',
    isMicOff: notice === 'micOff',
    problem: notice === 'tooShort' || notice === 'micOff' ? null : notice,
    clearNotice: () => setNotice(null),
    letGo,
    /** Sends the take whose grading has failed once more; null when this sentence has none. */
    retry: ungraded && (() => submit(ungraded.take)),
  };
}

export type ReadAloud = ReturnType<typeof useReadAloud>;
