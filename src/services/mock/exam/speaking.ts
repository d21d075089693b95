/*
 * Plays the examiner of a speaking section: it takes uploads, answers with canned transcripts and
 * grades the section. Uploads gather in takes, which belongs to this service, and grading reads
 * them to choose the question to retake. Changes to a section go through the attempts object that
 * is passed in. Once a section is done, an upload no longer counts as an answer but as the retake,
 * and fills in its before and after sides.
 */
import { ServiceError } from '../../errors';
import type { ExamService } from '../../http/exam/exam';
import type { RetakeSide, SpeakingPart, SpeakingSection } from '../../http/exam/exam-speaking.records';
import { delay } from '../delay';
import { type Attempts, sectionOf, view } from './attempts';
import { MODEL_ANSWERS, RETAKE_TRANSCRIPT, speakingScore, TRANSCRIPT } from './data/scores';
import { FOLLOW_UP_QUESTIONS, speakingQuestion } from './data/sections';

type Heard = { transcript: string; seconds: number };

const questionsOf = ({ parts }: SpeakingSection) => parts.flatMap(({ questions }) => questions);

/**
 * Fluency and lexical get the score itself, grammar and the band half a point less: a score of 5.5
 * gives grammar 5 and band 5.
 */
const retakeSide = (heard: Heard, score: number, accuracy: number): RetakeSide => ({
  ...heard,
  criteria: { fluency: score, lexical: score, grammar: score - 0.5 },
  pronunciation: { score, accuracy, samples: 1, inBand: false },
  band: score - 0.5,
});

/** The part with the answer in it, and the question that follows; the examiner makes one up while turns are left. */
function followUp(part: SpeakingPart, questionId: string, heard: Heard) {
  // map builds a new array, so the push below leaves the list of the original part alone.
  const questions = part.questions.map((asked) => (asked.id === questionId ? { ...asked, ...heard } : asked));
  // The index after the answered question equals count just when the last one was answered. With
  // two questions and maxTurns 3, answering the second gives 2, so a question ending in .f3 is
  // added and comes next. Answering that one gives 3, no turn is left, and next is undefined.
  const nextIndex = questions.findIndex(({ id }) => id === questionId) + 1;
  const count = questions.length;
  if (nextIndex === count && count < part.maxTurns) {
    // A part with one question gets the first follow-up, index 0, and the index wraps round when
    // the list runs out.
    const text = FOLLOW_UP_QUESTIONS[(count - 1) % FOLLOW_UP_QUESTIONS.length] ?? '';
    questions.push(speakingQuestion(`${part.id}.f${count + 1}`, text, { talkS: 45, generated: true }));
  }
  return { answered: { ...part, questions }, next: questions[nextIndex] };
}

export function createMockSpeaking(
  attempts: Attempts,
  latencyMs: number,
): Pick<ExamService, 'uploadSpeaking' | 'gradeSpeaking' | 'speakingAudio'> {
  /** By question, whichever attempt the takes belong to. */
  const takes = new Map<string, Heard>();

  // A further take for the same question continues the earlier one: the transcripts are joined and
  // the lengths added, so 20 seconds and then 15 are kept as 35.
  function remember(questionId: string, seconds: number): Heard {
    const earlier = takes.get(questionId);
    const heard = earlier
      ? { transcript: `${earlier.transcript} ${TRANSCRIPT}`, seconds: earlier.seconds + seconds }
      : { transcript: TRANSCRIPT, seconds };
    takes.set(questionId, heard);
    return heard;
  }

  function grade(section: SpeakingSection): SpeakingSection {
    const questions = questionsOf(section);
    // The retake is for the first question, in order of the parts, that has a take, or for the
    // very first if none has. A section without questions ends up with a null retake.
    const again = questions.find(({ id }) => takes.has(id)) ?? questions[0];
    const retake = again && {
      questionId: again.id,
      takeId: `retake.${again.id}`,
      text: again.text,
      transcript: takes.get(again.id)?.transcript ?? null,
      before: null,
      after: null,
    };
    const modelAnswers = MODEL_ANSWERS.filter(({ questionId }) => questionId === again?.id);
    return { ...section, score: speakingScore(), retake: retake ?? null, modelAnswers };
  }

  return {
    async uploadSpeaking(_exam, attemptId, key, questionId, take) {
      await delay(latencyMs);
      const seconds = Math.round(take.durationMs / 1000);
      const found = sectionOf(attempts.find(attemptId), key);
      const section = found?.skill === 'speaking' ? found : undefined;

      if (section?.status === 'done') {
        const { retake } = section;
        // For a retake the questionId argument carries the takeId, such as retake. followed by the
        // question's id. Any other id is refused once the section is done. This branch returns
        // before remember, so a retake does not lengthen the stored take.
        if (retake?.takeId !== questionId) throw new ServiceError('section_closed');
        const sides = {
          before: retakeSide({ transcript: retake.transcript ?? '', seconds }, 5, 70),
          after: retakeSide({ transcript: RETAKE_TRANSCRIPT, seconds }, 5.5, 78),
        };
        attempts.changeSection(attemptId, key, () => ({ ...section, retake: { ...retake, ...sides } }));
        return { questionId, transcript: RETAKE_TRANSCRIPT, seconds, retake: sides };
      }

      const heard = remember(questionId, seconds);
      const part = section?.parts.find(({ questions }) => questions.some(({ id }) => id === questionId));
      // The take is remembered in any case, but without a speaking section, or in a part of
      // another mode, the section stays as it is and the answer names no next question.
      if (!section || part?.mode !== 'follow_up') return { questionId, ...heard };

      const { answered, next } = followUp(part, questionId, heard);
      // part was found in this same array, so comparing by identity swaps just that one and keeps
      // the order.
      const parts = section.parts.map((other) => (other === part ? answered : other));
      attempts.changeSection(attemptId, key, () => ({ ...section, parts }));
      const nextQuestion = next ? { id: next.id, text: next.text, generated: next.generated } : null;
      return { questionId, ...heard, nextQuestion, partDone: !next };
    },

    async gradeSpeaking(_exam, attemptId, key) {
      await delay(3 * latencyMs);
      // Grading runs as the change made while the section closes; a section of another skill is
      // handed back as it came.
      return view(
        attempts.closeSection(attemptId, key, (section) => (section.skill === 'speaking' ? grade(section) : section)),
      );
    },

    async speakingAudio(_exam, attemptId, key, questionId) {
      await delay(latencyMs);
      const section = sectionOf(attempts.get(attemptId), key);
      const questions = section?.skill === 'speaking' ? questionsOf(section) : [];
      return { audioUrl: null, text: questions.find(({ id }) => id === questionId)?.text ?? null };
    },
  };
}
