/*
 * Walks the exam review screen through a router with the exam services mocked, and checks what a
 * learner sees for answers, for a section without a result, for a rewrite and for a retake. `load`
 * plays the attempt as the gateway holds it, while `rewrite` and `upload` play the second tries
 * that are sent. Most of the stories turn on the two disagreeing: a call fails although the
 * gateway has graded it, or the screen is left before the answer comes. A value queued for one
 * call is used up by the first load, and the lasting value is what later loads find.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { Alert } from 'react-native';
import { i18n } from '@/core/i18n';
import { wait } from '@/core/wait';
import { agree } from '@/platform/testing/agree';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { DEFAULT_EXAM_PROFILE } from '@/services/http/exam/exam.records';
import { endLocalSession } from '@/shell/session-end';
import { Empty, later, open, pass, press } from '@/shell/testing/walk';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { leaves, leavesUnanswered } from '../../runner/testing/uploads';
import { finishedAttempt } from '../testing';
import { ExamReviewScreen } from './review-screen';

const setAppState = standInAppState();
const load = jest.spyOn(services.exam, 'attempt');
jest.spyOn(services.exam, 'profile').mockResolvedValue(DEFAULT_EXAM_PROFILE);

/**
 * Exam and attempt are fixed and only the section comes from the URL, so a test changes section or
 * comes back to the screen by navigating alone.
 */
function Route() {
  return <ExamReviewScreen exam="e" id="a1" sectionKey={useLocalSearchParams<{ section: string }>().section} />;
}
const review = (section: string) => open({ index: Empty, 'exam/review': Route }, `/exam/review?section=${section}`);

beforeEach(async () => {
  // Rewrites outlive the screen, so the session is ended to keep one test's text from the next.
  // 'expired' would not do here: the 401 test below expects a text to survive it.
  endLocalSession('left');
  // This forgets the calls but keeps the implementations, which is why the profile mocked once at
  // the top goes on working. It also means that a lasting `load` value stays until a test sets its
  // own.
  jest.clearAllMocks();
  // The expectations below are English sentences.
  await i18n.changeLanguage('en');
});

describe('answers', () => {
  // C has no text, only a picture, so its alternative text has to serve as its words.
  const options = [
    { id: 'A', text: 'At home' },
    { id: 'B', text: 'At work' },
    { id: 'C', image: 'bus.png', image_alt: 'A bus' },
  ];
  // Questions 1 and 2 have options and question 3 has none. The keys come in several shapes: 'a /
  // C' becomes "At home / A bus", whatever the case of the letters, the list ['A', 'C'] becomes
  // "At home; A bus", and a null answer becomes "(blank)".
  const reading = {
    skill: 'reading',
    passages: [
      { id: 'p', paragraphs: [], questions: [1, 2, 3].map((n) => ({ n, type: 'x', options: n < 3 ? options : [] })) },
    ],
    review: [
      { n: 1, correct: false, your: 'B', answer: 'a / C' },
      { n: 2, correct: false, your: null, answer: ['A', 'C'] },
      { n: 3, correct: true, your: 'A', answer: 'a' },
    ],
  };

  it('shows the wrong ones first, options by their words', async () => {
    load.mockResolvedValue(finishedAttempt([reading]));
    await review('reading');
    for (const line of [
      'You wrote: At work',
      'Answer: At home / A bus',
      'You wrote: (blank)',
      'Answer: At home; A bus',
    ]) {
      expect(screen.getByText(line)).toBeTruthy();
    }
    // Question 3 was answered correctly, so it stays hidden until it is asked for.
    expect(screen.queryByText('Question 3')).toBeNull();
    await press('Show correct answers too');
    // Without options there are no words to look up, and the letter is shown as it was written.
    expect(screen.getByText('You wrote: A')).toBeTruthy();
  });

  // Only a lesson links to its other sections from here, hence the kind passed to the attempt.
  it('leads to the second section of a lesson', async () => {
    load.mockResolvedValue(finishedAttempt([{ skill: 'listening', parts: [] }, reading], { kind: 'lesson' }));
    await review('listening');
    await press('See Reading details');
    await pass(500);
    expect(screen.getByText('You wrote: At work')).toBeTruthy();
  });
});

// Neither case has a score. The finished one is answered by the review screen itself, while the
// open one is passed on to the writing result, which promises the result for later.
it.each([
  ['finished', /ended without this section/],
  ['open', /when you finish the whole test/],
])('says of a section without a result in a test that is %s why it has none', async (status, text) => {
  load.mockResolvedValue(finishedAttempt([{ skill: 'writing', tasks: [] }], { status }));
  await review('writing');
  // getByText throws when nothing matches, so it is an assertion without expect.
  screen.getByText(text);
});

it('does not blame the network for an attempt that the gateway does not know', async () => {
  load.mockRejectedValue(new ServiceError('not_found'));
  await review('writing');
  screen.getByText(/not available/);
  // The header with its way back has to be there even when no attempt could be loaded.
  screen.getByRole('button', { name: 'Back' });
});

describe('a rewrite', () => {
  const rewrite = jest.spyOn(services.exam, 'rewriteWriting');
  // The offsets count from the untrimmed text: in '  He go home.' the two spaces take 0 and 1, so
  // 5 to 7 is "go". `grade` is spread last, which lets a test add a rewrite to the graded task or
  // replace its fields.
  const essay = (grade: object = {}) =>
    finishedAttempt([
      {
        skill: 'writing',
        tasks: [{ id: 't', kind: 'essay', prompt: '', text: '  He go home.' }],
        score: {
          band: 5,
          tasks: [
            {
              id: 't',
              band: 5,
              criteria: { grammar: 5 },
              errors: [{ start: 5, end: 7, wrong: 'go', fix: 'goes', why: 'He takes an s.' }],
              ...grade,
            },
          ],
        },
      },
    ]);
  // The attempt once the rewrite is graded: band 5 before and 6 after, shown as "5.0 → 6.0".
  const rewritten = essay({
    rewrite: { at: 'now', text: 'He goes home.', band: 6 },
    compare: { first: { band: 5 }, second: { band: 6, criteria: { grammar: 6 } } },
  });

  // Opens the graded essay, types the given number of words and sends them. The essay is queued
  // for the first load only, so a test sets what the gateway holds afterwards as the lasting
  // value, before or after this queue is filled.
  async function send(words: number) {
    load.mockResolvedValueOnce(essay());
    await review('writing');
    expect(screen.getByRole('link', { name: 'Error 1: go' })).toBeTruthy();
    await press('Rewrite this task');
    await pass(400);
    fireEvent.changeText(screen.getByLabelText('Rewrite box'), 'word '.repeat(words));
    await press('Send the rewrite');
  }

  // Nineteen is one below the limit; the cases that send use exactly twenty.
  it('needs twenty words', async () => {
    await send(19);
    expect(rewrite).not.toHaveBeenCalled();
  });

  // Three ways to the same screen. Only the first call returns the graded attempt; in the other
  // two the call fails, and the rewrite has to be found by loading the attempt again.
  it.each([
    ['is graded', () => Promise.resolve(rewritten)],
    ['lost its answer', () => Promise.reject(new ServiceError('network'))],
    ['was there already', () => Promise.reject(new ServiceError('validation_error', '', { reason: 'rewrite_used' }))],
  ])('that %s stands beside the first version', async (_how, answer) => {
    rewrite.mockImplementation(answer);
    load.mockResolvedValue(rewritten);
    await send(20);
    expect(screen.getByText('He goes home.')).toBeTruthy();
    expect(screen.getByText('5.0 → 6.0')).toBeTruthy();
    // The first version and its marked errors must stay within reach after the rewrite.
    await press('Original', 'tab');
    expect(screen.getByText('He takes an s.')).toBeTruthy();
  });

  // After a server error the gateway may hold this rewrite or another one. The texts decide: 'He
  // goes home.' is not what was sent, so the learner is told that the one rewrite is used, whereas
  // the same twenty words are simply their own.
  it.each([
    ['He goes home.', true],
    ['word '.repeat(20), false],
  ])('in doubt is told from the one that the gateway holds: %s', async (text, isTold) => {
    rewrite.mockRejectedValue(new ServiceError('server_error'));
    load.mockResolvedValue(essay({ rewrite: { at: 'now', text, band: 6 } }));
    await send(20);
    // Number(true) is 1 and Number(false) is 0, so the notice is expected exactly once or not at
    // all.
    expect(screen.queryAllByText(/already been rewritten once/)).toHaveLength(Number(isTold));
    screen.getByText('word '.repeat(20).trim());
  });

  // The pending answer belongs to no single visit: the screen is left and opened anew while it is
  // out, and the new visit must neither offer a second rewrite nor miss the result.
  it('that is being graded is not offered again on return', async () => {
    const answer = later<typeof rewritten>();
    rewrite.mockReturnValue(answer.promise);
    load.mockResolvedValue(essay());
    await send(20);
    act(() => router.back());
    act(() => router.push('/exam/review?section=writing'));
    await pass(1000);
    expect(screen.queryByText('Rewrite this task')).toBeNull();
    await answer.arrive(rewritten);
    screen.getByText('He goes home.');
  });

  it.each([
    ['has none', {}, /Connection lost/],
    ['has an earlier one', { rewrite: { at: 'now', text: 'He goes home.', band: 6 } }, /already been rewritten once/],
  ])('that failed after the review was left is shown on return, when the gateway %s', async (_has, held, told) => {
    // The failure comes after 500 ms, when the screen has already been left, so nobody is there to
    // see it until the return.
    rewrite.mockImplementation(() => new Promise((_, fail) => setTimeout(fail, 500, new ServiceError('network'))));
    load.mockResolvedValue(essay(held));
    await send(20);
    act(() => router.back());
    await pass(1000);
    act(() => router.push('/exam/review?section=writing'));
    await pass(1000);
    screen.getByText(told);
    // The typed words may stand in the box or as plain text, depending on whether they can still
    // be sent. Either will do, but they must not be lost.
    expect(screen.queryByDisplayValue(/^word/) ?? screen.queryByText(/^word/)).not.toBeNull();
  });

  // The session expires between the two visits, and the text has to be there when the screen opens
  // again.
  it('that met a 401 waits for the same account', async () => {
    rewrite.mockRejectedValue(new ServiceError('unauthorized'));
    load.mockResolvedValue(essay());
    await send(20);
    act(() => router.back());
    act(() => endLocalSession('expired'));
    act(() => router.push('/exam/review?section=writing'));
    await pass(1000);
    screen.getByDisplayValue('word '.repeat(20).trim());
  });

  // What is kept is the latest text, not the one that was sent, and the old failure is not
  // reported against words that never went out.
  it('that was changed after a failure, and not sent again, is there on return', async () => {
    rewrite.mockRejectedValue(new ServiceError('server_error'));
    load.mockResolvedValue(essay());
    await send(20);
    fireEvent.changeText(screen.getByLabelText('Rewrite box'), 'He goes home.');
    act(() => router.back());
    act(() => router.push('/exam/review?section=writing'));
    await pass(1000);
    screen.getByDisplayValue('He goes home.');
    expect(screen.queryByText(/^Could not save/)).toBeNull();
  });

  it('that never arrived keeps its text', async () => {
    rewrite.mockRejectedValue(new ServiceError('network'));
    load.mockResolvedValue(essay());
    await send(20);
    expect(screen.getByText(i18n.t('exam.errors.network'))).toBeTruthy();
    expect(screen.getByDisplayValue('word '.repeat(20))).toBeTruthy();
    // The alert is swallowed, so the question whether to give up the text stays unanswered and the
    // text must remain. Only after agree() does a new start show the original essay again.
    jest.spyOn(Alert, 'alert').mockImplementation(() => {});
    await press(i18n.t('exam.writing.result.cancel'));
    expect(screen.getByDisplayValue('word '.repeat(20))).toBeTruthy();
    await agree();
    await press('Rewrite this task');
    screen.getByDisplayValue('He go home.');
  });
});

describe('a retake', () => {
  const { device, recorder } = standInRecorder();
  Object.assign(services.recorder, recorder);
  const upload = jest.spyOn(services.exam, 'uploadSpeaking');
  // With `after` the gateway already holds a graded retake; without it the retake is still open.
  const spoken = (after?: object) =>
    finishedAttempt([
      {
        skill: 'speaking',
        parts: [],
        score: { band: 5 },
        retake: { question_id: 'q', take_id: 'q/again', text: 'Why?', after },
      },
    ]);

  // Opens the section and starts a take. The accessibility action is a single event, so no press
  // has to be held and released.
  async function begin() {
    load.mockResolvedValueOnce(spoken());
    await review('speaking');
    fireEvent(screen.getByRole('button', { name: 'Record the answer again' }), 'accessibilityAction');
    await pass(100);
  }

  // The upload gets no useful answer in any of these cases, yet the gateway has graded the take.
  // The result must come from the attempt, after one upload only, sent under the retake's own id
  // 'q/again' and not the question's 'q'.
  it.each([undefined, 500, 504] as const)(
    'is sent at its time limit, and shown although its answer was lost (%s)',
    async (status) => {
      upload.mockReset().mockImplementation(leavesUnanswered(status));
      load.mockResolvedValue(spoken({ transcript: 'Because.', seconds: 29 }));
      await begin();
      await pass(29_500);
      expect(upload.mock.calls.map((call) => call[3])).toEqual(['q/again']);
      expect(screen.getByText('This time you said: Because.')).toBeTruthy();
    },
  );

  // Grading takes 110 s here. It is still running 109 s after the take and done a second later,
  // and the long silence must not cause a second upload.
  it('goes out once, though it is graded for over a minute', async () => {
    const after = { transcript: 'Because.', seconds: 29, criteria: null, pronunciation: null, band: null };
    upload.mockImplementation(leaves(() => wait(110_000).then(() => ({ retake: { before: null, after } }))));
    load.mockResolvedValue(spoken());
    await begin();
    await pass(29_500);
    await pass(109_000);
    screen.getByText('Grading your new answer…');
    await pass(1000);
    screen.getByText('This time you said: Because.');
    expect(upload).toHaveBeenCalledTimes(1);
  });

  // The first take fails with a 500 and the gateway shows nothing. The second is refused as
  // already used, and by then the attempt holds a transcript, which can only be that of the first
  // take, so the screen has to say whose it is.
  it('that the gateway can’t deal with is not called safe, nor is its late result shown as that of the next', async () => {
    upload.mockImplementationOnce(leavesUnanswered(500));
    load.mockResolvedValue(spoken());
    await begin();
    await pass(29_500);
    screen.getByText(/on our side/);
    upload.mockRejectedValueOnce(new ServiceError('validation_error', '', { reason: 'retake_used' }));
    fireEvent(screen.getByRole('button', { name: 'Record the answer again' }), 'accessibilityAction');
    await pass(0);
    load.mockResolvedValue(spoken({ transcript: 'Because.', seconds: 29 }));
    await pass(29_500);
    screen.getByText(/that earlier recording/);
    screen.getByText('This time you said: Because.');
  });

  // The first upload fails after ten seconds, and its copy is refused because the lane is busy.
  // The first may still be in grading, so the screen goes on looking: it is still waiting after
  // 165 s, and within ten more it shows the result or, if there is none, the refusal.
  it.each([
    ['shows', { transcript: 'Because.', seconds: 29 }, 'This time you said: Because.'],
    ['lacks', undefined, /AI voice is busy/],
  ])('whose copy is refused is looked for until its time is up, when the gateway %s it', async (_, after, text) => {
    upload.mockImplementationOnce(leavesUnanswered(500, 10_000)).mockRejectedValueOnce(new ServiceError('lane_busy'));
    load.mockResolvedValue(spoken());
    await begin();
    await pass(39_500);
    await press('Try again');
    // The second half of a double tap, since the card has shrunk.
    await press('Done');
    await pass(165_000);
    screen.getByText('Grading your new answer…');
    load.mockResolvedValue(spoken(after));
    await pass(10_000);
    screen.getByText(text);
    // One original and one copy: looking for the result must not upload again.
    expect(upload).toHaveBeenCalledTimes(2);
  });

  // The counterpart of the case above. A 500 that comes at once, or a 504 followed by three
  // minutes, leaves nothing to wait for, so the refusal is shown straight away.
  it.each([
    [500, 0],
    [504, 180_000],
  ] as const)('whose copy is refused is not looked for when the grader can’t have it (%s)', async (status, thenMs) => {
    upload.mockImplementationOnce(leavesUnanswered(status)).mockRejectedValueOnce(new ServiceError('lane_busy'));
    load.mockResolvedValue(spoken());
    await begin();
    await pass(29_500 + thenMs);
    await press('Try again');
    screen.getByText(/AI voice is busy/);
  });

  // The recording has to survive leaving the screen, or there would be nothing to send on return.
  it('goes out again when the line was broken, also after a return', async () => {
    upload.mockRejectedValue(new ServiceError('network'));
    load.mockResolvedValue(spoken());
    await begin();
    await pass(29_500);
    act(() => router.back());
    act(() => router.push('/exam/review?section=speaking'));
    await pass(1000);
    await pass(3000);
    screen.getByText(/has not been handed in yet/);
    const after = { transcript: 'Because.', seconds: 29, criteria: null, pronunciation: null, band: null };
    // The answer itself carries the comparison; the mocked attempt never gets one, so the result
    // can't have come from a reload.
    upload.mockResolvedValue({ questionId: 'q', transcript: '', seconds: 29, retake: { before: null, after } });
    await press('Try again');
    screen.getByText('This time you said: Because.');
  });

  // The half minute at the end runs past the time limit, which must not send a take that was cut
  // off.
  it('that a call cuts off isn’t sent, and can be said again', async () => {
    await begin();
    act(() => setAppState('background'));
    act(() => setAppState('active'));
    screen.getByText(/The recording was cut short/);
    await pass(30_000);
    expect(upload).not.toHaveBeenCalled();
  });

  // The screen is left right after the start. Waiting past the time limit shows that neither an
  // open microphone nor a late upload remains.
  it('closes a microphone that still opens when the screen is left', async () => {
    await begin();
    act(() => router.back());
    await pass(30_000);
    expect([device.isOpen(), upload.mock.calls]).toEqual([false, []]);
  });
});
