/*
 * Puts a block component on a screen for a test and acts on it as a learner would. `hostKind`
 * parses the block, opens it inside a draft provider and returns the mocks it has handed over, so
 * that a test can check what was submitted, saved or called. `tap` and `holdMicrophone` then work
 * on the screen that is open, so they come after it.
 */
import { fireEvent, screen } from 'expo-router/testing-library';
import type { ComponentType } from 'react';
import * as v from 'valibot';
import type { BlockKindProps } from '@/block-kit';
import { BlockDraftProvider } from '@/block-kit/draft-context';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import type { BlockKind } from '@/services/constants';
import { blockResponse, blockResultResponse, type PathBlockOf } from '@/services/http/path/blocks.records';
import { createMockRecorder } from '@/services/mock/devices/recorder';
import { Empty, open, pass } from '@/shell/testing/walk';

/**
 * The given fields replace the defaults before the parse, so a result that doesn't fit the schema
 * throws here and not later in the component.
 */
export const resultOf = (fields: object = {}) =>
  v.parse(blockResultResponse, { attempt_id: 'a', score: 1, passed: true, grading: 'machine', ...fields });

/** Shows a block, given as the gateway sends it, under a host that only notes what it is told. */
export async function hostKind<Kind extends BlockKind>(
  Component: ComponentType<BlockKindProps<Kind>>,
  fields: { kind: Kind; [name: string]: unknown },
  { initial = null as unknown, isSingleTry = false, routes = {} } = {},
) {
  await i18n.changeLanguage('en');
  // The shared object is changed in place before the component is drawn, so that code reading
  // `services.recorder` finds the mock.
  Object.assign(services, { recorder: createMockRecorder() });
  const common = { id: 'b', unit: 'u', minutes: 1, skill: null, grading: 'machine', layer: null };
  // `fields` is spread last and can override the common values, such as `skill` or `grading`.
  const block = v.parse(blockResponse, { ...common, ...fields }) as PathBlockOf<Kind>;
  const host = { submit: jest.fn().mockResolvedValue(resultOf()), onDone: jest.fn(), onExit: jest.fn() };
  const draft = { initial, save: jest.fn(), noteKept: jest.fn() };
  const place = { unit: { id: 'u', title: 'Unit', stage: '' }, position: { index: 0, count: 1 } };
  const Host = () => (
    <BlockDraftProvider value={draft}>
      <Component {...place} {...host} block={block} isSingleTry={isSingleTry} />
    </BlockDraftProvider>
  );
  // `routes` comes last, so a test can add the screens it needs or put its own in place of these
  // two.
  await open({ index: Empty, block: Host, ...routes }, '/block');
  return { ...host, ...draft };
}

/** Presses once the shield against double taps has gone. */
export async function tap(name: string, role: 'button' | 'radio' = 'button') {
  await pass(400);
  fireEvent.press(screen.getByRole(role, { name }));
  await pass(0);
}

/**
 * Pressing in and letting go are two events with 3000 ms between them, since a single press would
 * leave the recorder nothing of any length.
 */
export async function holdMicrophone(name = 'Hold to speak') {
  await pass(400);
  fireEvent(screen.getByRole('button', { name }), 'pressIn');
  await pass(3000);
  fireEvent(screen.getByRole('button', { name }), 'pressOut');
  await pass(100);
}
