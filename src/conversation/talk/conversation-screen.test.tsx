import { act, fireEvent, screen } from 'expo-router/testing-library';
import { Linking } from 'react-native';
import * as speech from '@/platform/audio/speech';
import { ServiceError } from '@/services/errors';
import { here, pass, press, speak } from '@/shell/testing/walk';
import { recheckDeviceVoice } from '@/sound/player/device-voice';
import * as guide from '@/voice/guide/guide-voice';
import { openConversation } from '../testing/open-conversation';
import { RESCUE, replyOf, sessionOf, standInPartner } from '../testing/partner';

let partner: Awaited<ReturnType<typeof standInPartner>>;
beforeEach(async () => {
  partner = await standInPartner();
});

const flipCaptions = () => fireEvent.press(screen.getByRole('switch'));

it('tells why it cannot start, tries again, and closes to where the learner came from', async () => {
  // The first attempt fails with a known code, the following ones with a plain error, which must
  // end in the general text.
  partner.start.mockRejectedValueOnce(new ServiceError('feature_disabled')).mockRejectedValue(new Error('broken'));
  await openConversation();
  screen.getByText(/^Conversations are paused/);
  await press('Try again');
  screen.getByText(/^Something went wrong on our side/);
  // Without a session there is nothing to sum up, so closing goes back to `/` instead of to a
  // summary.
  await press('End conversation');
  expect(here()).toBe('/');
});

it('says that a floor is locked, and offers no retry', async () => {
  partner.start.mockRejectedValue(new ServiceError('floor_locked'));
  await openConversation();
  screen.getByText(/^This floor is still locked/);
  expect(screen.queryByText('Try again')).toBeNull();
});

// With 2 of 6 turns done the learner is in turn 3. At 6 of 6 with a limit of 8 the subtitle counts
// the 2 extra turns left, and without `turns` it shows no count.
it.each([
  [{ floor: 7, turns: { done: 2, max: 6, limit: 8 } }, 'Floor 7 · Pressure · Turn 3/6'],
  [{ mode: 'free', turns: { done: 6, max: 6, limit: 8 } }, 'Free talk · 2 extra turns left'],
  [{ customScenario: { id: 'c', title: 'Mine', kind: 'interview' }, turns: undefined }, 'Interview practice'],
] as const)('says where a session with %j stands', async (fields, subtitle) => {
  partner.start.mockResolvedValue(sessionOf(fields));
  await openConversation();
  screen.getByText(subtitle);
});

it('doesn’t leave for the summary while an extra turn is heard and not yet sent', async () => {
  partner = await standInPartner({ handsFree: true });
  partner.start.mockResolvedValue(sessionOf({ turns: { done: 3, max: 3, limit: 5 } }));
  await openConversation();
  await pass(2000);
  // A function and not a stored element, so each check looks up the button as it is then.
  const summary = () => screen.getByRole('button', { name: 'See summary' });
  expect(summary()).toBeEnabled();
  await press('Mic is off. Tap to speak');
  // Thirty steps of 100 ms: two seconds of quiet at -70, then one second of speech at -25. The
  // check falls while that speech is still being heard.
  for (let heardMs = 0; heardMs < 3000; heardMs += 100) {
    act(() => partner.device.hear(heardMs < 2000 ? -70 : -25));
    await pass(100);
  }
  expect(summary()).toBeDisabled();
});

it('leaves out a role that it has no name for', async () => {
  partner.start.mockResolvedValue(sessionOf({ persona: { name: 'Anna', roleId: 'zookeeper' }, pending: RESCUE }));
  await openConversation();
  screen.getByText('Your turn');
  expect(screen.queryByText(/zookeeper|goes back to being/)).toBeNull();
});

it('shows the lines whatever the captions while nobody has a voice for them, until the phone has one', async () => {
  const voices = jest.spyOn(speech, 'listVoices');
  async function install(language: string) {
    // The voice list changes first and the recheck follows, as the app would otherwise go on with
    // its earlier finding.
    voices.mockResolvedValue([{ id: 'v', name: 'v', language, quality: 'normal' }]);
    act(recheckDeviceVoice);
    await pass(10);
  }
  // The first page asked for can't be opened, so the last call must be the one for installing
  // voice data.
  const sendIntent = jest.spyOn(Linking, 'sendIntent').mockRejectedValueOnce(new Error('no such page'));
  partner.submitTurn.mockResolvedValue(replyOf(1, { voice: 'fallback' }));
  await openConversation();
  await install('vi-VN');
  // Captions are now off. The phone lacks an English voice, but the partner's own hasn't failed
  // yet, so the lines may stay hidden.
  flipCaptions();
  expect(screen.queryByText(/Welcome/)).toBeNull();

  await speak();
  screen.getByText('Anna: Welcome back');
  screen.getByText(/^Captions stay on/);
  await press('Get a voice');
  expect(sendIntent).toHaveBeenLastCalledWith('android.speech.tts.engine.INSTALL_TTS_DATA');

  // With an English voice installed the captions are no longer forced, and the learner's earlier
  // choice to hide them holds again.
  await install('en-US');
  screen.getByText('The AI voice is busy');
  screen.getByText('Answer 1');
  expect(screen.queryByText(/Welcome|Text only/)).toBeNull();
});

it('gives the hint for the stuck once, twelve seconds after the partner has finished', async () => {
  const speakGuide = jest.spyOn(guide, 'speakGuide');
  const hints = () => speakGuide.mock.calls.filter(([key]) => key === 'conversationStuck').length;
  partner.start.mockResolvedValue(sessionOf({ history: [{ id: 'a0', speaker: 'ai', text: 'word '.repeat(25) }] }));
  await openConversation();
  // Lets the partner finish the 25 words. The 11.5 seconds that follow stay just below the twelve,
  // and 40 more must bring one hint and no second.
  await pass(7100);
  await pass(11_500);
  expect(hints()).toBe(0);
  await pass(40_000);
  expect(hints()).toBe(1);
});
