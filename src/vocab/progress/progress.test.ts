/*
 * Checks the logic behind the progress screens: grouping and percentages, the batching of test
 * answers, moving up a tier, and the word list with its paging, refreshing and searching. The
 * services are replaced by spies whose answers are rejected, delayed or reordered, since most of
 * these rules are about failure and timing. Each test restores the spies and the real timers
 * afterwards.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { TierUpStatus, WordListPage } from '@/services/http/vocabulary/vocab.records';
import { createMockAudio } from '@/services/mock/devices/audio';
import { reviewSender } from '@/shell/sender/review-sender';
import { Empty, open, pass, press } from '@/shell/testing/walk';
import { setGuideSetting } from '@/voice/guide/guide-voice';
import { groupByStage, percentOf } from './branches/groups';
import { createAnswerQueue } from './size-test/answer-queue';
import { SizeTestScreen } from './size-test/size-test-screen';
import { createMoveUp } from './tier-up/move-up';
import { useWordList } from './words/use-word-list';

// Without this, a spy or the fake timers of one test would carry over into the next.
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

it('groups branches by their stage, and rounds their share down', () => {
  // The index serves as the tier, and stage A occurs twice with another stage between, so its rows
  // must be gathered while the order of first occurrence stays A, null, B.
  const rows = ['A', null, 'A', 'B'].map((stage, tier) => ({ stage, tier, title: '', learned: 1, total: 2 }));
  expect(groupByStage(rows)).toMatchObject([{ stage: 'A', learned: 2, total: 4 }, { stage: null }, { stage: 'B' }]);
  // The four cases are rounding down (77.7 to 77), a total of 0, a part above the whole, and 29 of
  // 100, which must not slip to 28.
  expect([percentOf(7, 9), percentOf(5, 0), percentOf(12, 10), percentOf(29, 100)]).toEqual([77, 0, 100, 29]);
});

it('sends the answers of a test by tens, a failed batch with the next, and the rest at the end', async () => {
  const batches: string[] = [];
  // Only the first batch fails. It is recorded before the error, so the expected list shows the
  // attempt as well as the repeat.
  const queue = createAnswerQueue(async (answers) => {
    batches.push(answers.map(({ id }) => id).join(''));
    if (batches.length === 1) throw new ServiceError('network');
  });
  // Nothing is sent up to i. At j there are ten answers and the batch fails; at k all eleven go
  // and are removed; l and m are too few to be sent.
  for (const id of 'abcdefghijklm') {
    queue.add({ id, known: false });
    await queue.flush().catch(() => undefined);
  }
  // Two forced flushes at once must not send "lm" twice: the second waits for the first and then
  // finds nothing left.
  await Promise.all([queue.flush(true), queue.flush(true)]);
  expect(batches).toEqual(['abcdefghij', 'abcdefghijk', 'lm']);
});

it('asks no further word of a test that the gateway has closed', async () => {
  // Twelve words, two more than one batch, so the test would go on if the refusal after the tenth
  // answer were ignored.
  const items = [...'abcdefghijkl'].map((id) => ({ id, text: id, choices: [id] }));
  services.audio = createMockAudio();
  setGuideSetting(false);
  jest.spyOn(services.vocab, 'sizeTestStart').mockResolvedValue({ testId: 't', items, meanings: {} });
  jest.spyOn(services.vocab, 'sizeTestAnswer').mockRejectedValue(new ServiceError('not_found'));
  await i18n.changeLanguage('en');
  await open({ index: Empty, 'vocab/size-test': SizeTestScreen }, '/vocab/size-test');
  // The tenth answer fills the batch, which is refused, and the message must then stand in place
  // of the eleventh word.
  for (let n = 0; n < 10; n += 1) {
    await pass(500);
    await press("I don't know it");
  }
  screen.getByText(/This test can't be scored/);
});

it.each([
  'server_error',
  // The network has repeated the request by itself.
  'validation_error',
] as const)('moves up once, though it heard %s and the gateway could not be asked', async (code) => {
  // The move fails and so does the question about the current tier, so after the first call it is
  // unknown whether the move has happened.
  const tierUp = jest.spyOn(services.vocab, 'tierUp').mockRejectedValue(new ServiceError(code));
  const status = jest.spyOn(services.vocab, 'tierUpStatus').mockRejectedValue(new ServiceError('network'));
  const moveUp = createMoveUp(jest.fn());
  // The first call reports the error of the move itself. The second reports "network", which shows
  // that it asks for the status before it would move again.
  await expect(moveUp(0)).rejects.toMatchObject({ code });
  await expect(moveUp(0)).rejects.toMatchObject({ code: 'network' });
  // Now the status says tier 1, so a move from tier 0 has already taken place and the third call
  // succeeds without another request to move.
  status.mockResolvedValue({ tier: 1, ready: true } as TierUpStatus);
  await moveUp(0);
  expect(tierUp).toHaveBeenCalledTimes(1);
});

describe('the word list', () => {
  async function openList() {
    // Holds the resolver of each request by its number, so a test can answer them late or out of
    // order.
    const answers: ((page: WordListPage) => void)[] = [];
    const words = jest.spyOn(services.vocab, 'words').mockImplementation(() => new Promise((to) => answers.push(to)));
    const { result } = await renderHook(() => useWordList('learned', {}));
    // Waits until the request with this number has been made. Each letter of ids becomes one item.
    async function answer(request: number, ids: string, counts?: object) {
      await waitFor(() => expect(answers.length).toBeGreaterThan(request));
      const items = [...ids].map((id) => ({ id }));
      await act(async () => answers[request]?.({ items, nextOffset: 1, counts } as WordListPage));
    }
    // Reduces the list to a string: its status while it has no items to offer, or else the ids in
    // a row.
    const shown = () => {
      const { list } = result.current;
      return 'status' in list ? list.status : list.items.map(({ id }) => id).join('');
    };
    return { result, words, answer, shown };
  }

  it('asks for one page at a time, and drops a page of the tab before', async () => {
    const { result, words, answer, shown } = await openList();
    await answer(0, 'ab');
    // Both calls come before any answer, so the second must not start a request. The page "bc"
    // overlaps the first one, and b must appear once.
    await act(async () => void [result.current.showMore(), result.current.showMore()]);
    await answer(1, 'bc');
    expect([shown(), words.mock.calls.length]).toEqual(['abc', 2]);

    // Request 2 asks for more of the old tab and request 3 opens the new one. Request 2 is
    // answered last, and its page must not reach the new tab.
    await act(async () => void result.current.showMore());
    await act(async () => result.current.open('new'));
    expect(shown()).toBe('loading');
    await answer(3, 'x');
    await answer(2, 'de');
    expect(shown()).toBe('x');
  });

  it('shows its words until a return has brought newer ones, as many', async () => {
    const { result, words, answer, shown } = await openList();
    await answer(0, 'a'.repeat(60));
    // The old words stay in view during a refresh, which asks for as many as are shown, here 60.
    await act(async () => void result.current.refresh());
    expect([shown().length, result.current.isGrowing]).toEqual([60, true]);
    await answer(1, 'b'.repeat(300));
    expect([shown().length, result.current.isGrowing, words.mock.lastCall?.[1]?.limit]).toEqual([300, false, 60]);
    // With 300 words shown, the refresh asks for 200, the most that one request may want.
    await act(async () => void result.current.refresh());
    expect(words.mock.lastCall?.[1]?.limit).toBe(200);
    // Back without a connection.
    words.mockRejectedValue(new ServiceError('network'));
    // Request 2 was made before the mock began to reject, so it can still be answered. The refresh
    // after it fails, and the list keeps "c".
    await answer(2, 'c');
    await act(async () => void result.current.refresh());
    expect([shown(), result.current.isGrowing]).toEqual(['c', false]);
  });

  it('counts what a search has found, though a return brings the whole list after it', async () => {
    const { result, answer, shown } = await openList();
    await answer(0, 'abc', { learned: 3 });
    // The refresh is request 1 and the search request 2. The search is answered first, so the late
    // answer of the refresh must change neither the words nor the counts.
    await act(async () => void result.current.refresh());
    await act(async () => result.current.search('a'));
    await answer(2, 'a', { learned: 1 });
    await answer(1, 'abc', { learned: 3 });
    expect([shown(), result.current.counts]).toEqual(['a', { learned: 1 }]);
  });

  it('waits for the reviews of the lesson before it', async () => {
    let take = () => {};
    // The executor runs at once, so take already resolves this promise when it is called below.
    const taken = new Promise<{ updated: number; dueToday: number }>((resolve) => {
      take = () => resolve({ updated: 1, dueToday: 0 });
    });
    jest.spyOn(services.vocab, 'submitReviews').mockReturnValue(taken);
    reviewSender.keep([{ wordId: 'tea', rating: 'good', mode: 'say', at: '2026-01-01T00:00:00.000Z' }]);
    const { words } = await openList();
    // Lets effects and settled promises run, so that the next check does not pass merely because
    // it came too early.
    await act(async () => {});
    expect(words).not.toHaveBeenCalled();
    take();
    await waitFor(() => expect(words).toHaveBeenCalled());
  });

  it('searches once the typing rests, and only for something new', async () => {
    // Set before the hook mounts, so that its delay runs on the fake clock.
    jest.useFakeTimers();
    const { result, words } = await openList();
    // "cat" rests 299 ms and is overtaken; "cats" rests 300 ms and is searched. The trailing space
    // brings nothing new, and clearing the text searches again. The first empty query expected
    // below is the opening load.
    for (const [text, rest] of [
      ['cat', 299],
      ['cats', 300],
      ['cats ', 300],
      ['', 300],
    ] as const) {
      await act(async () => {
        result.current.search(text);
        jest.advanceTimersByTime(rest);
      });
    }
    expect(words.mock.calls.map(([, options]) => options?.query)).toEqual(['', 'cats', '']);
  });
});
