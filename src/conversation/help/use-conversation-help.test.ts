/*
 * Tests when the help hook asks the gateway and which answers it lets through. The partner's calls
 * are mocked, and promises from later() are settled by hand, so that an answer can arrive after
 * the conversation has moved on.
 */
import { act, renderHook } from '@testing-library/react-native';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { ReplySuggestion, WordLookup } from '@/services/http/conversation/conversation.records';
import { later, pass } from '@/shell/testing/walk';
import { standInPartner } from '../testing/partner';
import { useConversationHelp } from './use-conversation-help';

const FIRST_LINE = { sessionId: 's1', scaffold: false, lastAiId: 'a0', active: true };
/**
 * Holds just the fields these tests use, hence the cast.
 */
const entry = (word: string) => ({ word, lemma: word, wordId: `w_${word}` }) as WordLookup;

let partner: Awaited<ReturnType<typeof standInPartner>>;
beforeEach(async () => {
  jest.useFakeTimers();
  partner = await standInPartner();
});

it('asks for ideas only when the sheet opens, and again only after a failure', async () => {
  partner.suggestions.mockRejectedValueOnce(new ServiceError('server_error'));
  const { result } = renderHook(useConversationHelp, { initialProps: FIRST_LINE });
  expect(partner.suggestions).not.toHaveBeenCalled();
  // The first opening fails, the second asks again and succeeds, and the third shows the ideas
  // already there: three openings, two requests.
  for (const status of ['error', 'ready', 'ready']) {
    act(() => result.current.openSheet());
    await pass(10);
    expect(result.current.suggestions.status).toBe(status);
    act(() => result.current.closeSheet());
  }
  expect(partner.suggestions).toHaveBeenCalledTimes(2);
});

it('asks ahead once for each line of a scaffold, and drops the late ideas of an older line', async () => {
  const late = later<ReplySuggestion[]>();
  // The first request, for line a0, stays open; the second, for a1, fails at once. The two
  // outcomes differ so that the final status tells which one was kept.
  partner.suggestions.mockReturnValueOnce(late.promise).mockRejectedValueOnce(new ServiceError('network'));
  const scaffold = { ...FIRST_LINE, scaffold: true };
  const { result, rerender } = renderHook(useConversationHelp, { initialProps: scaffold });
  // A new line while inactive clears the status to 'idle' but sends nothing; the request for a1
  // waits until active is true again.
  rerender({ ...scaffold, lastAiId: 'a1', active: false });
  expect([result.current.suggestions.status, partner.suggestions.mock.calls.length]).toEqual(['idle', 1]);
  rerender({ ...scaffold, lastAiId: 'a1' });
  await pass(10);
  // The ideas for a0 arrive last, and must not turn the 'error' of a1 into 'ready'.
  await late.arrive([]);
  expect([result.current.suggestions.status, partner.suggestions.mock.calls.length]).toEqual(['error', 2]);
});

it('lets no late answer for an earlier word mark the open one', async () => {
  const [lookup, save] = [later<WordLookup>(), later<{ updated: number; dueToday: number }>()];
  const submitReviews = jest.spyOn(services.vocab, 'submitReviews').mockReturnValue(save.promise);
  partner.lookup.mockImplementation(async (_, word) => (word === 'slow' ? lookup.promise : entry(word)));
  const { result } = renderHook(useConversationHelp, { initialProps: FIRST_LINE });
  // Two answers are left behind on purpose: the save of "key" and the lookup of "slow" are both
  // still open when "room" becomes the current word.
  act(() => result.current.openWord('key', 'a0'));
  act(() => result.current.save(entry('key')));
  act(() => result.current.openWord('slow', 'a0'));
  act(() => result.current.openWord('room', 'a0'));
  await pass(10);
  await lookup.arrive(entry('slow'));
  await save.arrive({ updated: 1, dueToday: 0 });
  // "room" keeps its own entry and an 'idle' save state, although the save of "key" has succeeded
  // by now.
  expect(result.current).toMatchObject({ lookup: { data: { lemma: 'room' } }, saved: 'idle' });
  // The save itself still went out, once, as a review rated 'again' for the target language.
  expect(submitReviews.mock.calls).toMatchObject([
    [[{ wordId: 'w_key', rating: 'again', mode: 'card' }], { target: 'en' }],
  ]);
});
