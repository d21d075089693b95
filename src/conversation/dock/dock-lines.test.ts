/*
 * Checks the hint under an idle hold button: it names the mother tongue to fall back on, and is
 * left out when that is the language being learnt.
 */
import { i18n } from '@/core/i18n';
import { setLearnerL1 } from '@/core/target';
import type { ConversationHandle } from '../turns/use-conversation';
import { holdLines } from './dock-lines';

it.each([
  ['vi', 'Stuck? Just speak Vietnamese and the AI will suggest the English.'],
  ['en', undefined],
])('tells a learner whose mother tongue is "%s" and who learns English the way out: %s', async (l1, way) => {
  await i18n.changeLanguage('en');
  setLearnerL1(l1);
  expect(holdLines(i18n.t, { phase: 'idle' } as ConversationHandle, { name: 'Ann', role: '' }).sub).toBe(way);
});
