/*
 * Checks the rounding of rates by itself, then drives the slider with touch, accessibility and key
 * events and reads back the stored rate. The slider learns its width from a made-up layout event,
 * which has to come before the touches, as positions are worked out from it. Each slider test
 * starts without a stored rate, thus at 1.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { I18nManager } from 'react-native';
import { KEYS, storage } from '@/core/storage';
import { RateSlider } from './rate-slider';
import { getSpeechRate, normalizeSpeechRate } from './speech-rate';

// 0.77 is 15.4 steps of 0.05 and goes down to 15, while 0.78 is 15.6 steps and goes up to 16.
it.each([
  [0.77, 0.75],
  [0.78, 0.8],
  [0.55, 0.55],
  [2, 1],
  [0.2, 0.5],
  [Number.NaN, 1],
  [undefined, 1],
])('takes %s for %s', (value, rate) => {
  expect(normalizeSpeechRate(value)).toBe(rate);
});

describe('RateSlider', () => {
  /** The touch area begins at 100 and is 248 wide, so its track runs from 124 to 324. */
  const at = (pageX: number) => ({ nativeEvent: { pageX, locationX: pageX - 100 } });
  const slider = () => screen.getByLabelText('Reading speed');

  beforeEach(() => {
    storage.remove(KEYS.voiceRate);
    render(<RateSlider />);
    fireEvent(slider(), 'layout', { nativeEvent: { layout: { width: 248 } } });
  });
  afterEach(() => {
    I18nManager.isRTL = false;
  });

  it('shows the rate under the finger, and keeps it when the finger is lifted', () => {
    // The track's 200 points cover 0.5 to 1: 224 is halfway, so 0.75, and 244 is 0.6 of the way,
    // so 0.8.
    fireEvent(slider(), 'responderGrant', at(324));
    fireEvent(slider(), 'responderMove', at(224));
    expect(screen.getByText('0.75×')).toBeTruthy();
    expect(getSpeechRate()).toBe(1);
    fireEvent(slider(), 'responderRelease', at(244));
    expect(getSpeechRate()).toBe(0.8);
  });

  it('forgets a drag that the system takes away', () => {
    fireEvent(slider(), 'responderGrant', at(124));
    fireEvent(slider(), 'responderTerminate', at(124));
    expect(getSpeechRate()).toBe(1);
    expect(screen.queryByText('0.75×')).toBeNull();
  });

  it('runs from right to left where the language does', () => {
    I18nManager.isRTL = true;
    fireEvent(slider(), 'responderGrant', at(110));
    // 300 is 176 of 200 points from the left, so 0.12 of the way from the right: 0.56, which
    // rounds to 0.55.
    fireEvent(slider(), 'responderRelease', at(300));
    expect(getSpeechRate()).toBe(0.55);
  });

  it.each([
    ['a screen reader', 'accessibilityAction', { actionName: 'increment' }, { actionName: 'decrement' }],
    ['the arrow keys', 'keyDown', { key: 'ArrowRight' }, { key: 'ArrowLeft' }],
  ])('moves by one step for %s, and not past its ends', (_, event, up, down) => {
    const step = (nativeEvent: object) => fireEvent(slider(), event, { nativeEvent, preventDefault() {} });
    step(up);
    expect(getSpeechRate()).toBe(1);
    step(down);
    step(down);
    // Each step starts from the stored rate: 1, 0.95, 0.9.
    expect(getSpeechRate()).toBe(0.9);
  });
});
