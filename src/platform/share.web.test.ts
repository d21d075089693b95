/*
 * Runs the browser's `shareMessage` against a replaced `navigator`, whose share sheet fails in a
 * chosen way or is absent.
 */
import { Alert } from 'react-native';
import { shareMessage } from './share.web';

/**
 * Without an argument `share` is undefined, which is how the code recognises a browser that has no
 * sheet.
 */
const browserWith = (share?: () => Promise<void>) =>
  Object.defineProperty(globalThis, 'navigator', { value: { share }, configurable: true });
/**
 * The code tells failures apart by `name`; the message repeats it so that `toThrow` can match it.
 */
const failingWith = (name: string) => () => Promise.reject(Object.assign(new Error(name), { name }));

it('takes a closed sheet for no failure, and a refused one for one', async () => {
  browserWith(failingWith('AbortError'));
  await shareMessage('Speaking: A2', 'Copy');
  browserWith(failingWith('NotAllowedError'));
  await expect(shareMessage('Speaking: A2', 'Copy')).rejects.toThrow('NotAllowedError');
});

it('shows the message where there is no sheet', async () => {
  const dialog = jest.spyOn(Alert, 'alert');
  browserWith();
  await shareMessage('Speaking: A2', 'Copy');
  // The copy title becomes the dialog's title and the shared text its message, the reverse of the
  // order in which `shareMessage` takes them.
  expect(dialog.mock.calls[0]?.slice(0, 2)).toEqual(['Copy', 'Speaking: A2']);
});
