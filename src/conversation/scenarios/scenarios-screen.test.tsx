/*
 * Walks through the scenarios screen with a mocked list and checks what is shown, in which order,
 * and with which parameters a conversation opens. The bare conversation route notes its parameters
 * in a shared variable, which is cleared before each test so that none sees the route of the one
 * before.
 */
import { useLocalSearchParams } from 'expo-router';
import { fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { Scenario } from '@/services/http/conversation/scenarios.records';
import { Empty, open, pass, press } from '@/shell/testing/walk';
import { ScenariosScreen } from './scenarios-screen';

const list = jest.spyOn(services.scenarios, 'list');
let opened: object | undefined;

/**
 * If this is never drawn, the variable stays undefined, which is how the locked floor proves that
 * nothing opened.
 */
function Conversation() {
  opened = useLocalSearchParams();
  return null;
}

/**
 * The defaults put a scenario at level 2, where the screen starts in these tests, so a test names
 * only the fields it is about.
 */
async function openList(...scenarios: Partial<Scenario>[]) {
  list.mockResolvedValue({
    recommendedId: 'best',
    scenarios: scenarios.map((fields) => ({ id: 'zoo', minutes: 1, level: 2, ...fields })),
  });
  await open({ index: Empty, list: ScenariosScreen, 'conversation/[scenarioId]': Conversation }, '/list');
}

// A self-report of 3 makes the screen start at level 2.
beforeEach(async () => {
  await i18n.changeLanguage('en');
  storage.set(KEYS.selfReport, 3);
  opened = undefined;
});

it("shows the scenarios of the learner's level after a failure too, the pick of the day first", async () => {
  // Queued for one call only: the first load fails, and the retry gets the list that openList
  // sets.
  list.mockRejectedValueOnce(new ServiceError('server_error'));
  await openList({}, { id: 'easy', level: 0 }, { id: 'hotel', title: 'From the gateway' }, { id: 'best' });
  await press('Try again');
  expect(screen.getAllByRole('button', { name: /minute/ }).map(({ props }) => props.accessibilityLabel)).toEqual([
    "TODAY'S PICK. best. about 1 minute",
    'zoo. about 1 minute',
    'Hotel check-in. Confirm a booking, ask to change rooms · about 1 minute',
  ]);
  await press('3 Confident', 'radio');
  screen.getByText('No scenarios at this level yet.');
});

// The floors arrive as strings, since they have passed through the route. The last row has more
// unlocked than there are floors and must open 4, not 5.
it.each([
  [{ base: 1, max: 1, unlocked: 1 }, /^zoo/, { scenarioId: 'zoo' }],
  [{ base: 1, max: 4, unlocked: 2 }, /^zoo/, { scenarioId: 'zoo', floor: '2' }],
  [{ base: 1, max: 4, unlocked: 2 }, /^Play floor 1/, { scenarioId: 'zoo', floor: '1' }],
  [{ base: 1, max: 4, unlocked: 2 }, /^Floor 3 · Work, locked/, undefined],
  [{ base: 1, max: 4, unlocked: 5 }, /^zoo/, { scenarioId: 'zoo', floor: '4' }],
])('with the floors %j, %s opens %j', async (floors, name, params) => {
  await openList({ floors });
  fireEvent.press(screen.getByRole('button', { name }));
  await pass(10);
  expect(opened).toEqual(params);
});

it('opens a topic as free talk', async () => {
  await openList();
  await press('Free talk', 'tab');
  await pass(500);
  fireEvent.press(screen.getByText('Weekend'));
  await pass(10);
  expect(opened).toEqual({ scenarioId: 'free_weekend', mode: 'free' });
});
