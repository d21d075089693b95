import './start-up';
import { setTarget } from '@/core/target';
import { services } from '@/services';
import { onDeviceVoiceChange } from '@/voice/device-voice';
import { contentStore } from './content-store';
import { isPathEnabled, refreshPathAccess } from './path-access';

it('changes the target language for the voice, then for the drills, then for the learning path', async () => {
  jest.spyOn(services.path, 'access').mockResolvedValueOnce({ enabled: true });
  await refreshPathAccess();
  const order: string[] = [];
  onDeviceVoiceChange(() => order.push(`voice, path ${isPathEnabled()}`));
  contentStore.subscribe(() => order.push(`drills, path ${isPathEnabled()}`));
  setTarget('es');
  expect([...order, isPathEnabled()]).toEqual(['voice, path true', 'drills, path true', false]);
});
