/*
 * Opens the word details, the practice of several words and the report over a small stack of
 * routes, and checks what they show, send and lead back to. Before each test the session gets a
 * graded sentence in which "The" occurs twice, so a screen has to pick the right one. The report
 * unit isn't reset between tests, so those that report set or clear it themselves.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import WordRoute from '@/app/lab/word/[word]';
import { addTexts, i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { type LabAssessment, toPronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import { reportUnit } from '@/shell/navigation/report-unit';
import { Empty, here, later, open, pass, press, speak } from '@/shell/testing/walk';
import type { Take } from '@/sound/device.types';
import { rememberTake } from '@/sound/recorder/last-take';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { hasMelody, labSession } from '../lab-session';
import { ReportScreen } from '../report/report-screen';
import { WordDetailScreen } from './word-detail-screen';
import { practiseLink } from './word-link';

services.recorder = standInRecorder().recorder;
const submit = jest.spyOn(services.report, 'submit');

/**
 * Takes differ in their address alone, by which a test can tell which one was played.
 */
const take = (uri: string): Take => ({
  uri,
  durationMs: 2000,
  summary: { noiseDb: -70, speechDb: -30, snrDb: 40, windows: 20 },
  verdict: 'ok',
});

/**
 * Below 50 the first sound also carries an error and what was heard instead; otherwise the spread
 * adds nothing. So the(30) has a fault to show and the(95) has none.
 */
const the = (score: number) => ({
  word: 'The',
  accuracy: score,
  phonemes: [
    { p: 'DH', score, ...(score < 50 && { error: 'substitution', said: 'D' }) },
    { p: 'AH', score: 90 },
  ],
});
const result = {
  ...toPronunciationResult({
    engine_version: '1',
    sentence: { accuracy: 70 },
    words: [{ word: 'Near', accuracy: 20 }, the(95), { word: 'gate', accuracy: 90 }, the(30)],
  }),
  assessmentId: 'a7',
};

/**
 * Counted from 0, place 3 is the(30), while place 1 holds the same word with 95. A search by text
 * alone would stop at the good one.
 */
const second = { word: 'the', at: 3 };
/**
 * A word without a place, as one from a conversation, belongs to no graded sentence.
 */
const ungraded = { word: 'morning', at: null };
const routes = {
  'lab/record': Empty,
  'lab/word': () => <WordDetailScreen place={second} from="lab" />,
  'lab/word-from-elsewhere': () => <WordDetailScreen place={second} from={null} />,
  'lab/word/[word]': WordRoute,
  summary: Empty,
  'lab/report': () => <ReportScreen place={second} />,
  'lab/report-ungraded': () => <ReportScreen place={ungraded} />,
};

beforeEach(async () => {
  await i18n.changeLanguage('en');
  labSession.set({ result, sentenceId: 'l2', take: take('file:///graded.wav') });
  submit.mockReset();
});

it('shows the sounds and tips of the very word that was tapped, and goes back to the record screen', async () => {
  await open(routes, '/lab/word', '/lab/record');
  // The texts arrive after the screen has opened, within act so that it is drawn again with them.
  // The tip is found by the learner's language, the target language and the sound, and its gap is
  // filled with the sound's sign.
  act(() =>
    addTexts('en', { 'content.tips.vi.en.DH': 'Tongue out for /{{ipa}}/.', 'content.gloss.en.the': 'article' }),
  );
  screen.getByLabelText('Sound ð, A listener could misunderstand. You said /d/');
  screen.getByText('Tongue out for /ð/.');
  screen.getByText('/ðʌ/ · article');
  await press('Read the whole sentence again');
  expect(here()).toBe('/lab/record');
});

// The fourth word has a level but neither accuracy nor phonemes, so the level is all that its
// clarity can come from. The three before it are clear, which shows that its place is respected
// here, too.
it('tells how clear a word was that the engine gave neither sounds nor a score', async () => {
  const { words } = toPronunciationResult({
    engine_version: '1',
    sentence: { accuracy: 45 },
    words: [the(95), the(95), the(95), { word: 'the', level: 'error' }],
  });
  labSession.set({ result: { ...result, words }, sentenceId: 'l2', take: null });
  await open(routes, '/lab/word', '/lab/record');
  screen.getByText('A listener could misunderstand');
});

it('leads back to a screen outside the lab that has opened the word', async () => {
  await open(routes, '/lab/word-from-elsewhere', '/summary');
  expect(screen.queryByText('Read the whole sentence again')).toBeNull();
  fireEvent.press(screen.getByText('Back to the result'));
  expect(here()).toBe('/summary');
});

it('has each word of a conversation said, again if the learner likes, and leads back to it', async () => {
  const assess = jest.spyOn(services.lab, 'assessFree');
  // Says the word on the screen and lets enough time pass for its grade to be shown.
  const say = async () => {
    await speak();
    await pass(1000);
    await pass(500);
  };
  // The conversation's summary lies on top of the record screen, so the practice must end on the
  // summary and not at the lab's microphone.
  await open(routes, '/summary', '/lab/record');
  // The last sentence held one of them, too.
  act(() => router.navigate(practiseLink(['Gate', 'evening', 'morning'])));
  await pass(500);
  await say();
  screen.getByText('EACH SOUND IN THE WORD');
  await press('Say it again');
  await say();
  await press('Next word');
  await pass(500);
  screen.getByRole('header', { name: 'evening' });
  // Only the grade of "evening" fails. The way to the next word must stay open without it.
  assess.mockRejectedValueOnce(new ServiceError('server_error'));
  await say();
  screen.getByText(/^Something went wrong on our side/);
  await press('Next word');
  await pass(500);
  screen.getByRole('header', { name: 'morning' });
  expect(screen.queryByText('EACH SOUND IN THE WORD')).toBeNull();
  await say();
  // The engine gave no sounds.
  screen.getByLabelText(/^Clarity: \d+ out of 100/);
  // The last word has nothing to follow it, so its button ends the practice. One step back is
  // enough, as each word has replaced the one before.
  await press('Done');
  expect(here()).toBe('/summary');
  // "Gate" was sent in lower case, and twice because it was said again. The failed try at
  // "evening" counts as a call as well.
  expect(assess.mock.calls.map(([word]) => word)).toEqual(['gate', 'gate', 'evening', 'morning']);
  // One word has no melody.
  const last = labSession.get().result;
  expect(last && hasMelody(last)).toBe(false);
});

it('leads on to the next word while this one is graded, but not while it is recorded', async () => {
  // This grade never arrives, which keeps the screen scoring while the learner moves on.
  const grade = later<LabAssessment>();
  jest.spyOn(services.lab, 'assessFree').mockReturnValueOnce(grade.promise);
  await open(routes, '/summary', '/lab/record');
  act(() => router.navigate(practiseLink(['gate', 'evening'])));
  await pass(500);
  const microphone = screen.getByRole('button', { name: 'Hold to speak' });
  fireEvent(microphone, 'pressIn');
  await pass(3000);
  // The microphone is still held, so this press must change nothing: the header below is still
  // "gate".
  await press('Next word');
  screen.getByRole('header', { name: 'gate' });
  fireEvent(microphone, 'pressOut', true);
  await pass(100);
  screen.getByText('Scoring…');
  await press('Next word');
  await pass(500);
  screen.getByRole('header', { name: 'evening' });
});

it('plays the take that was graded, though a drill has recorded another since', async () => {
  const played: (string | null | undefined)[] = [];
  jest.spyOn(services.audio, 'playRecording').mockImplementation(async (take) => {
    played.push(take?.uri);
    return 'ended';
  });
  // The drill's take is now the last one remembered, but the session still holds the one that was
  // graded.
  rememberTake(take('file:///drill.wav'));
  await open(routes, '/lab/word', '/lab/record');
  await press('Your voice');
  expect(played).toEqual(['file:///graded.wav']);
});

// Clearing "u-3" leaves "u-4" in place, since a unit is cleared only by its own name. The first
// sending fails, and the second must carry exactly the same report.
it('reports the word from whose details it was opened, until the report has arrived', async () => {
  reportUnit.set('u-4');
  reportUnit.clear('u-3');
  submit.mockRejectedValueOnce(new ServiceError('network')).mockResolvedValueOnce();
  await open(routes, '/lab/report', '/lab/record');
  await press('The app matched a different word', 'radio');
  await press('Send report');
  screen.getByText('Could not send. Check your network and try again.');
  await press('Send report');
  screen.getByText('Thank you');
  const report = { assessmentId: 'a7', sentenceId: 'l2', unit: 'u-4', word: 'The', ipa: 'ð', reason: 'wrongWord' };
  expect(submit.mock.calls).toEqual([[report], [report]]);
  // The second half of a double tap on "Send report".
  await press('Close');
  expect(here()).toBe('/lab/report');
  await pass(500);
  await press('Close');
  expect(here()).toBe('/lab/record');
});

// The unit is left over from the test before and has to go first. The session still holds the
// result for "l2", yet the report of a word without a place must name neither that sentence nor a
// sound.
it('reports a word of a conversation without the sentence that was read aloud last', async () => {
  reportUnit.clear('u-4');
  submit.mockResolvedValueOnce();
  await open(routes, '/lab/report-ungraded', '/summary');
  await press('Send report');
  expect(submit).toHaveBeenCalledWith({ sentenceId: '', word: 'morning', ipa: null, reason: 'correct' });
});
