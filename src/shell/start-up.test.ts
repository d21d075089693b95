/*
 * Checks what importing start-up sets going: the configuration is restored, the last run's end is
 * reported, modules react to a new language in import order, and recordings are swept. The import
 * at the top does this once for the whole file; the first test loads everything again in its own
 * registry.
 */
import './start-up';
import { setTarget } from '@/core/target';
import { audioFiles } from '@/platform/audio/files';
import { services } from '@/services';
import { onDeviceVoiceChange } from '@/sound/player/device-voice';
import { contentStore } from './content/content-store';
import { isPathEnabled, refreshPathAccess } from './navigation/path-access';
import { endLocalSession } from './session-end';

jest.useFakeTimers();
jest.mock('expo-updates', () => ({ isEnabled: false }));
jest.mock('@/platform/audio/files', () => ({ audioFiles: { list: () => ['take.wav'], remove: jest.fn() } }));

it('comes up with the last configuration, and tells how the last run ended before it notes its own', () => {
  // Start-up does its work while it loads, so the stored values must be there before a fresh copy
  // is required.
  jest.isolateModules(() => {
    const { KEYS, storage } = jest.requireActual<typeof import('@/core/storage')>('@/core/storage');
    storage.set(KEYS.aliveMarker, '{"route":"/lab/record"}');
    storage.set(KEYS.remoteConfig, '{"default_reminder_time":"07:05"}');
    jest.requireActual('./start-up');

    const { getConfig } = jest.requireActual<typeof import('@/core/remote-config')>('@/core/remote-config');
    const { pendingDiagnostics } =
      jest.requireActual<typeof import('@/services/diagnostics-log')>('@/services/diagnostics-log');
    expect(getConfig().defaultReminderTime).toBe('07:05');
    expect(pendingDiagnostics()).toMatchObject([{ where: 'crash.native', params: { route: '/lab/record' } }]);
    expect(storage.getText(KEYS.aliveMarker)).toContain('"route":"/"');
  });
});

it('changes the target language for the voice, then for the drills, then for the learning path', async () => {
  jest.spyOn(services.path, 'access').mockResolvedValueOnce({ enabled: true });
  await refreshPathAccess();
  const order: string[] = [];
  // Noting the path's state in each listener shows that the path changes last: both still see
  // true, and only afterwards is it false.
  onDeviceVoiceChange(() => order.push(`voice, path ${isPathEnabled()}`));
  contentStore.subscribe(() => order.push(`drills, path ${isPathEnabled()}`));
  setTarget('es');
  expect([...order, isPathEnabled()]).toEqual(['voice, path true', 'drills, path true', false]);
});

it('deletes the learner’s voice with the session', () => {
  // Start-up has already swept once, and those calls would satisfy the check without the session's
  // end.
  jest.mocked(audioFiles.remove).mockClear();
  endLocalSession('left');
  expect(audioFiles.remove).toHaveBeenCalledWith('take.wav');
});
