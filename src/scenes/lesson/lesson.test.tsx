import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import SceneLessonRoute from '@/app/vocab/scene/[id]';
import { storage } from '@/core/storage';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { WordReview } from '@/services/http/vocabulary/vocab.types';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { createMockAudio } from '@/services/mock/devices/audio';
import { withMeaning } from '@/services/mock/vocabulary/data/meanings';
import { SCENE_DETAIL } from '@/services/mock/vocabulary/scenes/cafe';
import { FILM_DETAIL } from '@/services/mock/vocabulary/scenes/train';
import { dropSession } from '@/shell/session-end';
import { Empty, madeUp, open, pass, press } from '@/shell/testing/walk';
import { isAudioPlaying } from '@/sound/guide-gate';
import { speakGuide, stopGuide } from '@/voice/guide/guide-voice';

/**
 * The part of the mocked video player that the tests read, set, or fire events on.
 */
type StandInPlayer = {
  playing: boolean;
  currentTime: number;
  duration: number;
  emit: (name: string, event?: object) => void;
};
/**
 * Looks up the last player at each call. Call it again after a step instead of keeping the result,
 * because another clip can come with another player.
 */
const player = (): StandInPlayer => require('expo-video').players.at(-1);

/**
 * Two clips without stills or lines, for the tests that steer video.
 */
const CLIPS: SceneDetail = {
  ...SCENE_DETAIL,
  shots: ['a', 'b'].map((id) => ({ id, videoUrl: `https://clips.test/${id}`, imageUrl: null, faces: {}, lines: [] })),
  role: { ...SCENE_DETAIL.role, videoUrl: 'https://clips.test/role' },
};
/**
 * A scene with a still for each shot. With `units` empty, finishing the words leads straight to
 * the gaps, without the step in between.
 */
const COMIC: SceneDetail = {
  ...FILM_DETAIL,
  units: [],
  words: FILM_DETAIL.words.map(withMeaning),
  shots: FILM_DETAIL.shots.map((shot) => ({ ...shot, imageUrl: `https://stills.test/${shot.id}` })),
};

/**
 * Both are shared by the tests and reset in `openScene`: the reviews that the mocked gateway has
 * accepted, and whether it is out of reach.
 */
let taken: WordReview[];
let isDown: boolean;
const ratings = () => taken.map(({ wordId, rating, mode }) => `${wordId} ${rating} ${mode}`);

/**
 * Opens a scene as on a fresh device. The storage is emptied before the guide's setting is
 * written, and the spies are set before the route opens, since the lesson loads as soon as it
 * mounts.
 */
async function openScene(scene: SceneDetail, query = '', { guide = false } = {}) {
  dropSession();
  for (const key of storage.keys()) storage.remove(key);
  storage.set('guide.voice', guide);
  [taken, isDown] = [[], false];
  const audio = createMockAudio();
  for (const name of ['playSample', 'playGuide', 'stop', 'stopGuide'] as const) {
    jest.spyOn(services.audio, name).mockImplementation(audio[name] as never);
  }
  jest.spyOn(services.vocab, 'scene').mockResolvedValue(scene);
  // Reads `isDown` at each call, so a test can cut the connection and restore it midway. Refused
  // reviews don't get into `taken`.
  jest.spyOn(services.vocab, 'submitReviews').mockImplementation(async (reviews) => {
    if (isDown) throw new ServiceError('network');
    taken.push(...reviews);
    return { updated: reviews.length, dueToday: 0 };
  });
  await open({ index: Empty, other: Empty, 'vocab/scene/[id]': SceneLessonRoute }, `/vocab/scene/${scene.id}${query}`);
  await pass(400);
}

/**
 * Presses buttons by name, one after the other. `getByRole` throws unless exactly one button fits,
 * so each press also checks that the one before led to the expected screen.
 */
async function walk(...buttons: (string | RegExp)[]) {
  for (const name of buttons) {
    fireEvent.press(screen.getByRole('button', { name }));
    await pass(0);
    await pass(400);
  }
}
/**
 * Matches only the start, because the label goes on with the scene's title.
 */
const TO_ACTS = /^Back to the acts of/;

// The guide is stopped while the audio spies are still in place, and inside `act` because that can
// change what is on the screen.
afterEach(() => {
  act(stopGuide);
  jest.restoreAllMocks();
});

describe('the way through', () => {
  // An unknown shot leaves the choice to `act`, a known one wins over it, and "question", which is
  // a step but no act, opens the overview.
  it.each([
    ['?shot=nowhere&act=role', 'Act 4/5 · Role play'],
    ['?shot=06&act=role', 'Part 3 of 3'],
    ['?act=question', 'Start: Watch'],
  ])('opens %s at "%s"', async (query, text) => {
    await openScene(COMIC, query);
    expect(screen.getByText(text)).toBeTruthy();
  });

  // Acts 2 and 3 stand behind a hint to watch first. Ticking the box turns it off, so the second
  // press on act 2 opens the words directly; one "Next word" then leaves the learner at index 1,
  // shown as word 2/3.
  it('asks to watch first until the learner turns that off', async () => {
    await openScene(COMIC);
    await walk(/^Act 3/, 'Fill the gaps anyway', TO_ACTS, /^Act 2/);
    fireEvent.press(screen.getByRole('checkbox'));
    await walk('Watch first', TO_ACTS, /^Act 2/, 'Next word', TO_ACTS);
    expect(screen.getByText('In progress · word 2/3')).toBeTruthy();
  });

  // Without options there is nothing to answer, yet the way on must be open, and "listen" must
  // count as done.
  it('leads on from a question without options', async () => {
    await openScene({ ...COMIC, question: null, options: [] }, '?act=listen');
    await walk('Already watched, go to the question', 'Next: act 2, Learn the words', TO_ACTS);
    expect(screen.getByText('1/5 acts')).toBeTruthy();
  });
});

describe('reviews', () => {
  // The first word is known at once and rated easy; the other two are rated good when the cards
  // are done. Two wrong picks, "see" and "know", at one gap add a single hard rating. The second
  // round repeats all of it and must add nothing.
  it('rates each word once however often its act is done, and a missed gap besides', async () => {
    await openScene(COMIC, '?act=words');
    for (let round = 0; round < 2; round++) {
      await walk('I know this', 'how you say what you are called', 'Next word', 'Next word', 'Done, on to practice');
      await walk('see', 'know', 'meet', 'Next', 'Skip', 'Skip', TO_ACTS, /^Act 2/);
      if (round === 0) await walk('Learn the words anyway');
    }
    expect(ratings()).toEqual([
      'c_my_name_is easy pick',
      'c_im_from good say',
      'c_nice_to_meet_you good say',
      'c_nice_to_meet_you hard pick',
    ]);
    expect(taken.every(({ origin }) => origin === 'scene')).toBe(true);
  });

  // Skipping the last act leads to the end with no act done, so nothing is sent. Once the gaps are
  // done, the end rates the three words, and arriving there a second time leaves the number at
  // three.
  it('adds nothing for a scene in which all was skipped, and the words once when an act was done', async () => {
    await openScene(COMIC, '?act=turn');
    await walk('Skip');
    expect([taken, screen.queryByText(/added/)]).toEqual([[], null]);
    await walk(
      TO_ACTS,
      /^Act 3/,
      'Fill the gaps anyway',
      'see',
      'meet',
      'Next',
      'Skip',
      'Skip',
      TO_ACTS,
      /^Act 5/,
      'Skip',
    );
    expect(taken.map(({ rating }) => rating)).toEqual(['hard', 'hard', 'hard']);
    expect(screen.getByText('Scene done, 3 items added to your reviews')).toBeTruthy();
  });

  // The summary of a finished scene sends nothing, though its title still counts the words. Doing
  // an act again ends the mere look back, so the next arrival at the end rates them. With no word
  // cards, act 2 is the gaps.
  it('rates no word for a look back at a scene without word cards', async () => {
    const acts = { listen: { at: 'then', score: null } };
    const scene = { ...COMIC, words: [], progress: { ...COMIC.progress, acts, finished: true } };
    await openScene(scene);
    await walk('See the summary');
    expect(screen.getByText('Scene done, 3 items added to your reviews')).toBeTruthy();
    expect(taken).toEqual([]);
    await walk(TO_ACTS, /^Act 2/, 'meet', 'Next', 'Skip', 'Skip');
    expect(taken).toHaveLength(3);
  });

  // Nothing gets through during the acts, so the reviews have to be kept until the end. The
  // failure there must not lock the learner in, and one retry delivers all three.
  it('sends at the end what the gateway didn’t take, and says "added" only then', async () => {
    await openScene(COMIC, '?act=words');
    isDown = true;
    await walk('Next word', 'Next word', 'Done, on to practice', 'meet', 'Next', 'Skip', 'Skip');
    expect(screen.queryByText(/added/)).toBeNull();
    expect(screen.getByRole('button', { name: 'Back to the list' })).toBeEnabled();
    isDown = false;
    await walk('Try again');
    expect(taken).toHaveLength(3);
    expect(screen.getByText(/3 items added/)).toBeTruthy();
  });

  // The second visit does nothing itself, but the gateway's progress says that the words are done.
  // Its end still has to fail while the first visit's three reviews wait, and its retry must
  // deliver them.
  it('doesn’t say "added" while the reviews of an earlier visit still wait', async () => {
    await openScene(COMIC, '?act=words');
    isDown = true;
    await walk('Next word', 'Next word', 'Done, on to practice');
    const progress = { ...COMIC.progress, acts: { words: { at: 'then', score: null } } };
    jest.spyOn(services.vocab, 'scene').mockResolvedValue({ ...COMIC, progress });
    act(() => router.replace('/vocab/scene/night_train?act=turn'));
    await pass(400);
    await pass(400);
    await walk('Skip');
    expect(screen.queryByText(/added/)).toBeNull();
    isDown = false;
    await walk('Try again');
    expect(taken).toHaveLength(3);
  });
});

describe('media', () => {
  // The end of the first clip must start the second without a press. Pausing also has to free the
  // sound, which `isAudioPlaying` shows.
  it('goes from clip to clip, and steers the one that is on show', async () => {
    await openScene(CLIPS, '?act=listen');
    await press('Watch the scene');
    act(() => player().emit('playToEnd'));
    await pass(0);
    expect(player()).toMatchObject({ uri: 'https://clips.test/b', playing: true });
    await press('Pause');
    expect([player().playing, isAudioPlaying()]).toEqual([false, false]);
    await press('Keep watching');
    expect(player().playing).toBe(true);
  });

  // 150 of 200 is three quarters of the bar. Over two clips that is 1.5 parts: the second clip,
  // halfway, which is second 5 of 10. The jump can only happen once the player is ready.
  it('starts another clip where the learner has scrubbed to', async () => {
    await openScene(CLIPS, '?act=listen');
    const bar = screen.getByRole('adjustable', { name: 'Scrub by part' });
    act(() => {
      bar.props.onLayout({ nativeEvent: { layout: { width: 200 } } });
    });
    // Found anew, because the handler from before the layout doesn't know the bar's width yet.
    act(() =>
      screen
        .getByRole('adjustable', { name: 'Scrub by part' })
        .props.onResponderRelease({ nativeEvent: { pageX: 150 } }),
    );
    player().duration = 10;
    act(() => player().emit('statusChange', { status: 'readyToPlay' }));
    expect(player()).toMatchObject({ uri: 'https://clips.test/b', currentTime: 5, playing: false });
  });

  // The clip waits while the guide speaks and starts by itself afterwards; a guide that begins
  // later pauses it. After "Skip", the wait shows that no delayed start is left over from the
  // closed step.
  it('lets the guide speak first, never plays beside it, and starts nothing once it is closed', async () => {
    await openScene(CLIPS, '?act=role', { guide: true });
    expect(player().playing).toBe(false);
    await pass(5000);
    expect(player().playing).toBe(true);
    act(() => void speakGuide('sceneLesson', { force: true }));
    expect(player().playing).toBe(false);

    await walk('Watch again', 'Skip');
    await pass(6000);
    expect([player().playing, isAudioPlaying()]).toEqual([false, false]);
  });

  // A clip that fails must not block the act: the microphone comes 600 ms after the error, absent
  // at 599 and there one later. Another try takes it away again while the clip plays.
  it('lets the learner speak after a model that failed, and takes the microphone away for another try', async () => {
    await openScene(CLIPS, '?act=role');
    act(() => player().emit('statusChange', { status: 'error' }));
    const microphone = () => screen.queryByRole('button', { name: 'Hold to speak' });
    await pass(599);
    expect(microphone()).toBeNull();
    await pass(1);
    expect(microphone()).toBeTruthy();
    await press('Watch again');
    expect([microphone(), player().playing]).toEqual([null, true]);
  });

  // After 20 seconds behind another screen the scene is still at its first part and paused, and it
  // has to wait for a press instead of going on when the learner comes back.
  it('never goes on behind another screen', async () => {
    await openScene(COMIC, '?act=listen');
    await walk('Watch the scene');
    act(() => router.push(madeUp('/other')));
    await pass(20_000);
    act(() => router.back());
    await pass(5000);
    expect(screen.getByText('Part 1 of 3')).toBeTruthy();
    expect(screen.getByText('Keep watching')).toBeTruthy();
    expect(services.audio.playSample).not.toHaveBeenCalled();
  });
});
