/*
 * Renders the parts of the path and checks what a screen reader is told, what a press does and how
 * unexpected values are taken. Most elements are found by role and accessible name, so a change of
 * the spoken wording can fail a test as surely as a change of behaviour. Each case renders a tree
 * of its own.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { i18n } from '@/core/i18n';
import type { BlockKind, PathSkill } from '@/services/constants';
import { Text } from '../text';
import { BlockRow } from './block-row';
import { PathButton } from './path-button';
import { PathNode } from './path-node';
import { PathPill } from './path-pill';
import { SkillChip } from './skill-chip';
import { SkillDots } from './skill-dots';
import { StageHeader } from './stage-header';

it('opens a block unless it is locked, and says what it is', () => {
  const onPress = jest.fn();
  render(
    <View>
      <BlockRow kind="vocab" title="Food" caption="5 minutes" state="done" current onPress={onPress} />
      <BlockRow kind="quiz" title="Check" state="locked" onPress={onPress} />
    </View>,
  );
  const done = screen.getByRole('button', { name: 'Food. 5 minutes' });
  const locked = screen.getByRole('button', { name: 'Check' });
  // `done` becomes checked and `current` becomes selected. They are separate flags, so one row can
  // carry both.
  expect(done.props.accessibilityState).toMatchObject({ checked: true, selected: true, disabled: false });
  expect(done.props.accessibilityValue.text).toBe(i18n.t('unit.done'));
  expect(locked.props.accessibilityState).toMatchObject({ checked: false, selected: false, disabled: true });
  fireEvent.press(done);
  fireEvent.press(locked);
  // Both rows share one mock, so a single call after two presses shows that the locked row let
  // nothing through.
  expect(onPress).toHaveBeenCalledTimes(1);
});

it('shows what belongs to a map node only in the callout of the current one', () => {
  const more = <Text>More</Text>;
  const { rerender } = render(
    <PathNode state="next" label="Café">
      {more}
    </PathNode>,
  );
  expect(screen.queryByText('More')).toBeNull();
  expect(screen.getByRole('button', { name: 'Café' })).toBeDisabled();
  rerender(
    <PathNode state="current" label="Café" caption="2/5" onPress={() => {}}>
      {more}
    </PathNode>,
  );
  screen.getByText('More');
  expect(screen.getByRole('button', { name: 'Café. 2/5', selected: true })).toBeEnabled();
});

it.each([
  [0.456, 46, '45.6%'],
  [1.4, 100, '100%'],
])('reports a progress of %s as %s and fills the bar to %s', (progress, now, width) => {
  render(<StageHeader title="Stage 2" progress={progress} progressLabel="3 of 7" />);
  expect(screen.getByRole('progressbar', { name: '3 of 7' })).toHaveAccessibilityValue({ min: 0, max: 100, now });
  // The width of the fill is a mere style that no accessibility query reaches, hence the search
  // through the serialised tree.
  expect(JSON.stringify(screen.toJSON())).toContain(`"width":"${width}"`);
});

// The casts let in values that the types forbid. `constructor` is the hardest of them, as plain
// objects inherit a member of that name and a bare lookup would return a function. The case passes
// if nothing throws during the render.
it('survives skills and kinds that a newer gateway sends', () => {
  render(
    <>
      <SkillDots skills={['listening', 'juggling' as PathSkill]} label="Skills" />
      <SkillChip skill={'constructor' as PathSkill} label="Other" />
      <PathPill label="New" tone={'gold' as never} />
      <PathButton label="Go" variant={'loud' as never} />
      <BlockRow kind={'dance' as BlockKind} title="Dance" state="todo" />
    </>,
  );
  screen.getByText('Dance');
});
