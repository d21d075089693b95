/*
 * Checks how address parameters are read: one well-formed set first, then malformed values, each
 * put into mode, custom and floor at once.
 */
import { readConversationPlace } from './conversation-links';

it('reads what an address asks for', () => {
  const place = readConversationPlace({ scenarioId: 'x', mode: 'free', custom: '1', floor: '3' });
  expect(place).toEqual({ scenarioId: 'x', mode: 'free', custom: true, floor: 3 });
});

it.each(['0', '10', '03', '3a', '', 'Free', 'true'])('makes nothing of the parameter "%s"', (value) => {
  const place = readConversationPlace({ scenarioId: 'x', mode: value, custom: value, floor: value });
  // `toEqual` passes over undefined keys, so a floor that was turned down needs no mention.
  expect(place).toEqual({ scenarioId: 'x', mode: 'scenario', custom: false });
});
