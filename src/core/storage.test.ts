/*
 * Makes writes fail for a while, to see that the values stay readable from memory, that watchers
 * still hear of them, and that a later successful write takes over.
 */
import { keyValueStore } from '@/platform/storage/key-value-store';
import { storage } from './storage';

it('remembers until the app closes what a full device refuses to write', () => {
  storage.set('l1', 'en');
  const write = jest.spyOn(keyValueStore, 'set').mockImplementation(() => {
    throw new Error('Failed to set value for key "l1"!');
  });
  const heard: string[] = [];
  const stop = storage.watch((key) => heard.push(key));
  storage.set('l1', 'vi');
  storage.set('onboarded', true);
  // "vi" must win over the "en" that the store still holds, and a text asked for as a number reads
  // as absent.
  expect([storage.getText('l1'), storage.getNumber('l1'), storage.getBoolean('onboarded')]).toEqual([
    'vi',
    undefined,
    true,
  ]);
  expect([heard, storage.keys()]).toEqual([
    ['l1', 'onboarded'],
    ['l1', 'onboarded'],
  ]);
  storage.remove('onboarded');
  expect(storage.getBoolean('onboarded')).toBeUndefined();

  write.mockRestore();
  storage.set('l1', 'fr');
  expect([storage.getText('l1'), keyValueStore.getString('l1')]).toEqual(['fr', 'fr']);
  stop();
});
