import { fireEvent, render, screen, within } from '@testing-library/react-native';
import { Modal } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { i18n } from '@/core/i18n';
import { Button } from '../button';
import { BottomSheet } from './bottom-sheet';

const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 47, bottom: 34, left: 0, right: 0 } };

it('closes from the dimmed area and the back action, and keeps its content apart from both', async () => {
  await i18n.changeLanguage('en');
  const onClose = jest.fn();
  const onPick = jest.fn();
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <BottomSheet visible onClose={onClose} title="Goal" description="Change it whenever you like">
        <Button label="Travel" onPress={onPick} />
      </BottomSheet>
    </SafeAreaProvider>,
  );
  fireEvent.press(screen.getByRole('button', { name: 'Travel' }));
  fireEvent.press(screen.getByRole('header'));
  expect(onPick).toHaveBeenCalledTimes(1);
  expect(onClose).not.toHaveBeenCalled();

  const scrim = screen.getByRole('button', { name: 'Close' });
  expect(within(scrim).queryByText('Travel')).toBeNull();
  fireEvent.press(scrim);
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  expect(onClose).toHaveBeenCalledTimes(2);
});
