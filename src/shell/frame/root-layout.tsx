/*
 * Draws the root of the app: the routes and the guide bar inside the gate, with the update overlay
 * as a later sibling. Nothing is drawn until the fonts have loaded or failed, and the splash
 * screen also waits for the update hook to be ready. Which routes exist follows from the account,
 * through guards around three sets of screens. The import without names stands first because
 * modules run in import order: further down, it would run after those above it.
 */
import '../start-up';

import { BeVietnamPro_400Regular } from '@expo-google-fonts/be-vietnam-pro/400Regular';
import { BeVietnamPro_500Medium } from '@expo-google-fonts/be-vietnam-pro/500Medium';
import { BeVietnamPro_600SemiBold } from '@expo-google-fonts/be-vietnam-pro/600SemiBold';
import { BeVietnamPro_700Bold } from '@expo-google-fonts/be-vietnam-pro/700Bold';
import { loadAsync, useFonts } from 'expo-font';
import { Stack } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { useCompleteFirstEntry } from '@/platform/first-history-entry';
import { usePhonePortraitLock } from '@/ui/layout/phone-portrait-lock';
import { reportRootWidth } from '@/ui/layout/window-class';
import { usePalette } from '@/ui/theme';
import { GuideBar } from '@/voice/guide/guide-bar';
import { noteTouchMove, noteTouchStart } from '@/voice/guide/guide-voice';
import { useReachableRoutes } from '../auth/use-reachable-routes';
import { useKeepAwakeWhileLearning } from '../navigation/learning-paths';
import { APP_ROUTES, ENTRY_ROUTES, SIGN_IN_ROUTES } from '../navigation/route-sets';
import { OtaOverlay } from '../updates/ota-overlay';
import { useOtaAutoUpdate } from '../updates/use-ota-auto-update';
import { AppGate } from './app-gate';
import { ShieldedScreen } from './shielded-screen';
import { useAppTasks } from './use-app-tasks';

export { CrashScreen as ErrorBoundary } from '../crash/crash-screen';

/**
 * The keys are the family names the fonts are registered under. The early load and `useFonts`
 * share this one object, so they can't ask for different fonts.
 */
const FONTS = { BeVietnamPro_400Regular, BeVietnamPro_500Medium, BeVietnamPro_600SemiBold, BeVietnamPro_700Bold };
// The first screen waits for them, so they are on their way before anything is drawn. A failure reaches `useFonts`.
loadAsync(FONTS).catch(() => undefined);

/**
 * Looked up by route name in `Routes`; a route without an entry gets `undefined` and keeps the
 * stack's common options. The report's transparent content overrides the palette background set
 * there, so that the screen below shows through.
 */
const SCREEN_OPTIONS: Partial<Record<(typeof APP_ROUTES)[number], object>> = {
  '(tabs)': { gestureEnabled: false },
  // An iPhone's swipe would close the block without asking.
  'path/block/[unit]/[block]': { gestureEnabled: false },
  'path/check/[id]/index': { gestureEnabled: false },
  'lab/report': {
    presentation: 'transparentModal',
    animation: 'slide_from_bottom',
    contentStyle: { backgroundColor: 'transparent' },
  },
};

// The touches are only watched; every one still reaches the control under the finger.
const watchStart = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
  // In the capture phase the outer view is asked before the controls inside it. Returning `true`
  // would make this view the responder, and the button under the finger would get nothing.
  noteTouchStart(pageX, pageY);
  return false;
};
/**
 * Asked again as the finger moves, because this view never becomes the responder.
 */
const watchMove = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
  noteTouchMove(pageX, pageY);
  return false;
};

/**
 * The hooks stand above the early return, so their order is the same in each render and the
 * background tasks start while the fonts are still loading.
 */
export function RootLayout() {
  const { colors, name } = usePalette();
  const [areFontsLoaded, fontError] = useFonts(FONTS);
  // A failed load counts as done: the app then appears in a fallback font instead of staying
  // blank.
  const hasFonts = areFontsLoaded || fontError !== null;
  const ota = useOtaAutoUpdate();
  useKeepAwakeWhileLearning();
  usePhonePortraitLock();
  // With the fonts there but `splashReady` still false, the tree is already mounted under the
  // splash screen.
  useAppTasks({ isVisible: hasFonts && ota.splashReady });

  if (!hasFonts) return null;
  return (
    <>
      <StatusBar style={name === 'dark' ? 'light' : 'dark'} />
      <AppGate>
        <View
          style={styles.fill}
          onLayout={(event) => reportRootWidth(event.nativeEvent.layout.width)}
          onStartShouldSetResponderCapture={watchStart}
          onMoveShouldSetResponderCapture={watchMove}
        >
          <Routes background={colors.canvas} />
        </View>
        <GuideBar />
      </AppGate>
      <OtaOverlay ota={ota} />
    </>
  );
}

/**
 * A component of its own, so its hooks start only once it is mounted inside the gate. `index`
 * stands outside the guards: when a guard closes over the open screen, there is still a route to
 * fall back on, and the start address chooses again.
 */
function Routes({ background }: { background: string }) {
  const reachable = useReachableRoutes();
  useCompleteFirstEntry();
  return (
    <Stack
      screenOptions={{ headerShown: false, contentStyle: { backgroundColor: background } }}
      screenLayout={({ children }) => <ShieldedScreen>{children}</ShieldedScreen>}
    >
      <Stack.Screen name="index" options={{ animation: 'none' }} />
      <Stack.Protected guard={reachable.signIn}>
        {SIGN_IN_ROUTES.map((route) => (
          <Stack.Screen key={route} name={route} />
        ))}
      </Stack.Protected>
      <Stack.Protected guard={reachable.onboarding}>
        {ENTRY_ROUTES.map((route) => (
          <Stack.Screen key={route} name={route} />
        ))}
      </Stack.Protected>
      <Stack.Protected guard={reachable.app}>
        {APP_ROUTES.map((route) => (
          <Stack.Screen key={route} name={route} options={SCREEN_OPTIONS[route]} />
        ))}
      </Stack.Protected>
    </Stack>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
