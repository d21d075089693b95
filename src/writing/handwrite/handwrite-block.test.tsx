/*
 * Plays the handwriting block from the first step to the graded result by sending touch events to
 * the pad. The helpers build characters of two crossing strokes, lay the block out so that the pad
 * gets a size, and draw with a disturbing second finger. The tests then follow what the learner
 * reads, what is kept after each step and what is submitted at the end.
 */
import { fireEvent, screen } from 'expo-router/testing-library';
import { hostKind, resultOf, tap } from '@/blocks/testing/host-kind';
import { ServiceError } from '@/services/errors';
import { pass } from '@/shell/testing/walk';
import { HandwriteBlock } from './handwrite-block';

/**
 * Belongs to the 4 in `touch`: 1024 units of a character span 256 points.
 */
const SIDE = 256;
const ACROSS = [
  [100, 500],
  [900, 500],
];
const DOWN = [
  [500, 100],
  [500, 900],
];
/**
 * The order matters: stroke 1 goes across and stroke 2 down, so drawing DOWN first is an order
 * error.
 */
const cross = (c: string) => ({ c, strokes: ['M0 0Z', 'M0 0Z'], medians: [ACROSS, DOWN], order_checked: true });

async function openBlock(fields: object, host = {}) {
  const block = { kind: 'handwrite', levels: [3], tolerance: { stroke: 0.5, order: 'strict' }, ...fields } as const;
  const opened = await hostKind(HandwriteBlock, block, host);
  const line = screen.queryByText(/^Character/);
  // The block passes a side of 0 to the practice until a layout reports a width. The event climbs
  // from the text to the view that listens for it; a block without characters has no such line and
  // needs no size.
  if (line) fireEvent(line, 'layout', { nativeEvent: { layout: { width: SIDE } } });
  await pass(400);
  return opened;
}

/** The pad lies 40 points off the corner of the screen. */
function touch([x = 0, y = 0]: number[], identifier = 0) {
  // Any identifier but 0 plays a further finger: `touches` then holds two, while `changedTouches`
  // holds the one that moved.
  const at = { identifier, locationX: x / 4, locationY: y / 4, pageX: x / 4 + 40, pageY: y / 4 + 40 };
  return { nativeEvent: { ...at, touches: identifier ? [at, at] : [at], changedTouches: [at] } };
}
/** A second finger brushes the pad on the way. */
function draw([from = [], to = []]: number[][], end = 'touchEnd') {
  const pad = screen.getByLabelText(/^Writing box/);
  fireEvent(pad, 'responderStart', touch(from));
  for (const event of ['responderStart', 'responderMove', 'responderRelease', 'touchEnd']) {
    // This point lies far from both strokes, so a pad that listened to the second finger would
    // spoil the line or end it early.
    fireEvent(pad, event, touch([0, 1000], 1));
  }
  fireEvent(pad, 'responderMove', touch(to));
  // It comes before a touch that is taken away, too.
  fireEvent(pad, 'responderEnd', touch(to));
  // The last event decides: after 'touchEnd' the stroke is judged, after 'responderTerminate' it
  // is dropped without counting as a mistake.
  fireEvent(pad, end, touch(to));
}

it('gathers an entry for each step, sends them once, and again only when asked', async () => {
  const chars = [cross('十'), { c: '多' }, { ...cross('七'), word: { text: '七七八' } }];
  // The levels come unsorted and with a duplicate; they are planned as 1, 2, 4. The second
  // character has no strokes and gets a single step that leaves no entry.
  const { submit, onDone } = await openBlock({ levels: [4, 1, 4, 2], chars });
  await tap('Next');
  // At level 2 the order isn't enforced: stroke 2 counts although it came first, and one order
  // error is noted.
  draw(DOWN);
  screen.getByText(/^Right stroke, but that was stroke 2/);
  draw(ACROSS);
  screen.getByText('1 stroke out of order');
  await tap('Next');
  // Level 4 is strict, so the same stroke is turned away here and adds both a mistake and an order
  // error.
  draw(DOWN);
  screen.getByText('Wrong order: write stroke 1 first.');
  draw(ACROSS, 'responderTerminate');
  screen.getByText('Stroke 0/2');
  draw(ACROSS);
  draw(DOWN);
  screen.getByText('Your writing');
  await tap('Next');
  screen.getByText(/no stroke data/);
  await tap('Next');
  await tap('Next');
  // Drawn backwards, the stroke is a mistake. Clearing takes the written strokes away but not that
  // mistake, hence `strokes: 0, mistakes: 1` below.
  draw([...ACROSS].reverse());
  draw(ACROSS);
  await tap('Clear');
  // Has to be set before the skip, which ends the last character and sends at once.
  submit.mockRejectedValueOnce(new ServiceError('network'));
  await tap('Skip this character');
  await pass(5000);

  // Skipping at level 2 leaves the whole character, so its level 4 has no entry.
  const entries = [
    { c: '十', level: 1, strokes: 0 },
    { c: '十', level: 2, strokes: 2, mistakes: 0, orderErrors: 1, ms: 0 },
    { c: '十', level: 4, strokes: 2, mistakes: 1, orderErrors: 1, skipped: false },
    { c: '七', level: 1, ms: 400 },
    { c: '七', level: 2, strokes: 0, mistakes: 1, skipped: true },
  ];
  expect(submit.mock.calls).toMatchObject([[{ chars: entries }]]);
  // The second character is marked correct on purpose: its row must still say "Skipped".
  const result = resultOf({ items: ['十', '七'].map((key) => ({ key, correct: true })) });
  submit.mockResolvedValue(result);
  await tap('Save again');
  expect(submit.mock.calls[1]).toEqual(submit.mock.calls[0]);
  for (const text of ['Passed', 'Level: Memory · 1 wrong stroke', 'View only', 'Skipped']) screen.getAllByText(text);
  await tap('Continue');
  expect(onDone).toHaveBeenCalledWith(result);
});

it('practises six characters at most, and starts again as a new attempt', async () => {
  const { submit } = await openBlock({
    levels: [4],
    chars: [...'一二三四五六七'].map((c) => ({ ...cross(c), word: { text: `${c}月${c}` } })),
  });
  screen.getByText('In: ＿月＿');
  for (const attempt of [1, 2]) {
    screen.getByText('Character 1/6');
    // With one level there is one step for each character, so six skips reach the end.
    for (let left = 6; left > 0; left--) await tap('Skip this character');
    expect(submit).toHaveBeenCalledTimes(attempt);
    expect(submit.mock.lastCall[0].chars).toHaveLength(6);
    await tap('Start again');
  }
});

/**
 * Has every field that the stored progress must have; with one missing, it would be discarded as a
 * whole.
 */
const ENTRY = { c: '十', level: 4, strokes: 2, mistakes: 0, orderErrors: 0, hints: 0, skipped: false, ms: 400 };

it('keeps a step as soon as it is written', async () => {
  const { save } = await openBlock({ levels: [4], chars: [cross('十')] });
  draw(ACROSS);
  expect(save).not.toHaveBeenCalled();
  draw(DOWN);
  // `index` is the step to go on with, not the one just written.
  expect(save.mock.calls).toEqual([[{ index: 1, entries: [{ ...ENTRY, ms: expect.any(Number) }] }]]);
});

// In the second case index 1 is still within the single step, but the kept entry names a character
// that is gone, so the progress is dropped.
it.each([
  ['goes on after the steps that were kept', '十七', 'Character 2/2', ['十', '七']],
  ['begins anew where the block has other characters now', '七', 'Character 1/1', ['七']],
])('%s', async (_what, chars, place, sent) => {
  const initial = { index: 1, entries: [ENTRY] };
  const { submit } = await openBlock({ levels: [4], chars: [...chars].map(cross) }, { initial });
  screen.getByText(place);
  await tap('Skip this character');
  expect(submit.mock.lastCall[0].chars.map(({ c }: { c: string }) => c)).toEqual(sent);
});

it('hands in a block without characters at once, and offers no second try in a check', async () => {
  const { submit } = await openBlock({ chars: [] }, { isSingleTry: true });
  expect(submit.mock.calls).toEqual([[{ chars: [] }]]);
  screen.getByText('0/0 characters passed');
  expect(screen.queryByText('Start again')).toBeNull();
});
