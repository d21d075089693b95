import { type Href, router, Stack } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import type { ComponentType } from 'react';
import { View } from 'react-native';

/** A screen that only has to be there. */
export const Empty = () => <View />;

const Layout = () => <Stack screenOptions={{ headerShown: false }} />;

let app: ReturnType<typeof renderRouter> | undefined;

/** An address that only this test's navigator needs to know. */
export const madeUp = (address: string) => address as Href;

/** Opens `address` above a first screen, in the app's real navigator. */
export async function open(routes: Record<string, ComponentType>, address: string, first = '/') {
  app = renderRouter({ _layout: Layout, ...routes }, { initialUrl: first });
  act(() => router.push(madeUp(address)));
  await pass(1000);
}

export const here = () => app?.getPathname();

export const fullAddress = () => app?.getPathnameWithParams();

export const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

export async function press(name: string, role: 'button' | 'link' | 'radio' | 'tab' = 'button') {
  fireEvent.press(screen.getByRole(role, { name }));
  await pass(0);
}

/** Holds the microphone button for three seconds. */
export async function speak() {
  const button = screen.getByRole('button', { name: 'Hold to speak' });
  fireEvent(button, 'pressIn');
  await pass(3000);
  fireEvent(button, 'pressOut');
  await pass(100);
}

/** An answer that comes when the test says so. */
export function later<T>() {
  let answer: (value: T) => void = () => {};
  const promise = new Promise<T>((resolve) => {
    answer = resolve;
  });
  return {
    promise,
    async arrive(value: T) {
      answer(value);
      await pass(100);
    },
  };
}
