/*
 * Presses tabs in the bar and in both forms of the side bar to see which keys they report, then
 * checks how wide each form is and whether it shows the title.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { SideTabBar } from './side-tab-bar';
import { TabBar } from './tab-bar';
import { APP_TABS } from './tabs';

/**
 * The label differs from the key, so a tab is found by what the user reads, while the value
 * reported can only be its key.
 */
const items = APP_TABS.map((tab) => ({ ...tab, label: `The ${tab.key} tab` }));
const insets = { top: 0, bottom: 0, start: 24 };
const onChange = jest.fn();

it.each([
  ['bar', <TabBar key="" items={items} active="today" onChange={onChange} />],
  ['side bar', <SideTabBar key="" {...{ items, insets, onChange }} active="today" variant="sidebar" />],
  ['rail', <SideTabBar key="" {...{ items, insets, onChange }} active="today" variant="rail" />],
])('reports each press in the %s, also of the selected tab', (_name, bar) => {
  // The three cases share one mock, so the calls of the case before have to go first.
  onChange.mockClear();
  render(bar);
  fireEvent.press(screen.getByRole('tab', { name: 'The today tab', selected: true }));
  fireEvent.press(screen.getByRole('tab', { name: 'The me tab', selected: false }));
  expect(onChange.mock.calls).toEqual([['today'], ['me']]);
});

it.each([
  ['sidebar', 268, true],
  ['rail', 112, false],
] as const)('makes the %s %s wide beside an inset of 24, with the title: %s', (variant, width, hasTitle) => {
  render(<SideTabBar {...{ items, insets, onChange, variant }} active="" title="Voralin" />);
  expect(screen.root).toHaveStyle({ width });
  expect(screen.queryByText('Voralin') !== null).toBe(hasTitle);
});
