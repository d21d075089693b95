/*
 * Lays out the app's tabs with its own bar, at the bottom in a compact window and on the left
 * otherwise; the navigator's state tells the bar which route is focused.
 */
import { Tabs } from 'expo-router/js-tabs';
import { useWindowClass } from '@/ui/window-class';
import { AppTabBar } from './app-tab-bar';

/**
 * The names must match the route names, and their order sets that of the tabs.
 */
const TABS = ['today', 'practice', 'conversation', 'me', 'path', 'review', 'progress'];

export function TabsLayout() {
  const windowClass = useWindowClass();
  return (
    <Tabs
      screenOptions={{ headerShown: false, tabBarPosition: windowClass === 'compact' ? 'bottom' : 'left' }}
      tabBar={({ state, navigation, insets }) => (
        <AppTabBar
          routes={state.routes}
          focused={state.routes[state.index]?.name ?? ''}
          onOpen={(route) => navigation.navigate(route.name)}
          insets={insets}
        />
      )}
    >
      {TABS.map((name) => (
        <Tabs.Screen key={name} name={name} />
      ))}
    </Tabs>
  );
}
