import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import type { SceneAct } from '@/services/constants';
import type { SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';
import { FILM_DETAIL } from '@/services/mock/vocabulary/scenes/train';
import { takeFeatureDone } from '@/shell/navigation/feature-done';
import { dropSession, endLocalSession } from '@/shell/session-end';
import { sendUnsentActs } from '../unsent-acts';
import { createProgressKeeper } from './progress-keeper';

// Unsent acts outlive a visit, so without the end of the session one test's lost act would turn up
// in the next.
afterEach(() => {
  endLocalSession('left');
  jest.restoreAllMocks();
});

/**
 * Lets the promise callbacks that are already queued run before the test goes on.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));
const having = (...acts: SceneAct[]): SceneProgressRecord => ({
  ...FILM_DETAIL.progress,
  acts: Object.fromEntries(acts.map((act) => [act, { at: 'then', score: null }])),
});

/**
 * A repeated call replaces the mock, so the saves of a second visit land in its own list.
 */
function visit(progress = having()) {
  const saves: {
    act?: SceneAct;
    target?: string;
    answer: (record: SceneProgressRecord) => void;
    fail: (error: Error) => void;
  }[] = [];
  jest
    .spyOn(services.vocab, 'sceneProgress')
    .mockImplementation(
      (_, { act }, options) => new Promise((answer, fail) => saves.push({ act, ...options, answer, fail })),
    );
  const keeper = createProgressKeeper({ ...FILM_DETAIL, progress });
  return { keeper, saves, leave: keeper.open(), done: () => Object.keys(keeper.get().acts).sort() };
}

it('takes the gateway’s record, but lets no answer hide a later act or word', async () => {
  const { keeper, saves, done } = visit();
  keeper.saveAct('listen', null);
  keeper.saveAct('role', 0.5);
  keeper.saveWordIndex(2);
  saves[0]?.answer(having('cloze', 'listen'));
  await settle();
  expect([done(), keeper.get().wordIndex]).toEqual([['cloze', 'listen', 'role'], 2]);
  // Once the last act is answered for, the record counts as it stands: "cloze" and "role" go,
  // because nothing unsent puts them back.
  saves.at(-1)?.answer(having('listen'));
  await settle();
  expect(done()).toEqual(['listen']);
});

// Each row gives what happens between two visits, the acts that the second one shows, and the acts
// with their languages that it sends.
it.each([
  ['keeps it for the next visit', () => {}, ['role'], [['role', 'en']]],
  ['keeps it when the app is closed', dropSession, ['role'], [['role', 'en']]],
  ['keeps it in its own language', () => storage.set(KEYS.target, 'yue'), [], [['role', 'en']]],
  ['leaves it to no other learner', () => endLocalSession('left'), [], []],
])('tries a lost act again on leaving, and %s', async (_, meanwhile, shown, sent) => {
  const first = visit();
  first.keeper.saveAct('role', 1);
  first.saves[0]?.fail(new Error('down'));
  await settle();
  first.leave();
  first.saves[1]?.fail(new Error('down'));
  await settle();
  // One save from the act and one from leaving; the second failure starts no third.
  expect(first.saves).toHaveLength(2);

  meanwhile();
  const { saves, done } = visit();
  void sendUnsentActs();
  expect([done(), saves.map(({ act, target }) => [act, target])]).toEqual([shown, sent]);
});

it('reports a scene as finished once, and not when it was so before', () => {
  const { keeper } = visit(having('listen', 'words', 'cloze', 'role'));
  keeper.saveAct('turn', 1);
  expect(takeFeatureDone('scene', 0, 'night_train')).toMatchObject({ score: null });
  keeper.saveAct('turn', 1);
  // The new visit begins with a finished record, so its save must report nothing.
  visit(keeper.get()).keeper.saveAct('role', 1);
  expect(takeFeatureDone('scene', 0)).toBeNull();
});
