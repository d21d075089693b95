/*
 * Draws a Screen with fixed insets and checks what happens at its foot and when it scrolls to its
 * end. Keyboard, layout and window changes are simulated, and the tests then look at the texts
 * drawn, the footer's padding or the calls to scrollToEnd.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { DeviceEventEmitter, Dimensions, Keyboard, ScrollView } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { styleAround } from '../testing/style-around';
import { Text } from '../text';
import { AtFoot } from './in-view';
import { Screen } from './screen';

const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 47, bottom: 34, left: 0, right: 0 } };
const draw = (props: Omit<ComponentProps<typeof Screen>, 'children'>) =>
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <Screen {...props} footer={<Text>Send</Text>}>
        <Text>Answer</Text>
      </Screen>
    </SafeAreaProvider>,
  );
/**
 * Needs both steps: the event only makes the screen look again, and what it then reads is the
 * mocked isVisible.
 */
const showKeyboard = (isShown: boolean) =>
  act(() => {
    jest.spyOn(Keyboard, 'isVisible').mockReturnValue(isShown);
    DeviceEventEmitter.emit(isShown ? 'keyboardDidShow' : 'keyboardDidHide', {});
  });
const footerInset = () => styleAround(screen.getByText('Send'), 'paddingBottom');

// The mocked keyboard state would otherwise carry over into the next test.
afterEach(() => showKeyboard(false));

it('lifts the footer over the system bar, and gives that room back while the keyboard covers the bar', () => {
  draw({ avoidKeyboard: true });
  // The bottom inset of 34 plus the default gap of 16; with the keyboard up only the gap is left.
  expect(footerInset()).toBe(50);
  showKeyboard(true);
  expect(footerInset()).toBe(16);
});

// Hiding the footer takes effect only together with avoidKeyboard, so the second case keeps it.
it.each([
  [{ avoidKeyboard: true, hideFooterOnKeyboard: true }, false],
  [{ hideFooterOnKeyboard: true }, true],
])('with %j the footer stays beside the keyboard: %s', (props, isShown) => {
  draw(props);
  showKeyboard(true);
  expect(screen.queryByText('Send') !== null).toBe(isShown);
  showKeyboard(false);
  expect(screen.getByText('Send')).toBeTruthy();
});

it.each([
  [{ opensAtEnd: true }, 1],
  [{ followsEnd: true }, 2],
])('with %j a page that grows once has scrolled to its end %s times', (props, times) => {
  const scrollToEnd = jest.spyOn(ScrollView.prototype, 'scrollToEnd').mockClear();
  draw(props);
  const lay = (height: number) =>
    fireEvent(screen.getByText('Answer'), 'layout', { nativeEvent: { layout: { height } } });
  // The first height counts as the opening, so both cases scroll here. The growth to 900 scrolls
  // only with followsEnd, which makes 1 and 2.
  lay(500);
  fireEvent(screen.getByText('Answer'), 'contentSizeChange', 390, 900);
  // Another screen comes and goes.
  lay(0);
  // The height of 0 was not stored, so 500 equals the last known height and nothing scrolls.
  lay(500);
  expect(scrollToEnd).toHaveBeenCalledTimes(times);
});

it('keeps a microphone that belongs to something in the page at its foot, above the buttons there', () => {
  const app = (hasMicrophone: boolean) => (
    <SafeAreaProvider initialMetrics={metrics}>
      <Screen footer={<Text>Send</Text>}>
        {hasMicrophone && (
          <AtFoot>
            <Text>Speak</Text>
          </AtFoot>
        )}
        <Text>Answer</Text>
      </Screen>
    </SafeAreaProvider>
  );
  const texts = () => screen.getAllByText(/./).map(({ props }) => props.children);
  render(app(true));
  // AtFoot comes first among the children, yet its text is drawn after the page's own and before
  // the footer's.
  expect(texts()).toEqual(['Answer', 'Speak', 'Send']);
  screen.rerender(app(false));
  expect(texts()).toEqual(['Answer', 'Send']);
});

// The limit is 720 at a font scale of 1, so 844 has room for the microphone and 568 doesn't.
it.each([
  [844, true],
  [568, false],
])('on a screen of %s points the microphone stays beside the keyboard: %s', (height, isShown) => {
  const window = Dimensions.get('window');
  Dimensions.set({ window: { ...window, width: 390, height, fontScale: 1 } });
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <Screen avoidKeyboard>
        <AtFoot>
          <Text>Speak</Text>
        </AtFoot>
      </Screen>
    </SafeAreaProvider>,
  );
  showKeyboard(true);
  expect(screen.queryByText('Speak') !== null).toBe(isShown);
  showKeyboard(false);
  expect(screen.getByText('Speak')).toBeTruthy();
  // Dimensions are shared by all tests in the file, so the earlier window is put back.
  act(() => Dimensions.set({ window }));
});
