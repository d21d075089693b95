import { Tabs } from 'expo-router/js-tabs';
import { useWindowClass } from '@/ui/layout/window-class';
import { usePathEnabled } from '../navigation/path-access';
import { AppTabBar } from './app-tab-bar';
import { ShieldedScreen } from './shielded-screen';

const TABS = ['today', 'practice', 'conversation', 'me', 'path', 'review', 'progress'];
const WITH_PATH_FIRST = ['path', ...TABS.filter((name) => name !== 'path')];

export function TabsLayout() {
  const windowClass = useWindowClass();
  // The system's back button leads to the first tab and then out of the app. A first tab that this set doesn't show
  // would lead right back, and nobody got out.
  const tabs = usePathEnabled() ? WITH_PATH_FIRST : TABS;
  return (
    <Tabs
      screenOptions={{ headerShown: false, tabBarPosition: windowClass === 'compact' ? 'bottom' : 'left' }}
      // In a browser the tabs lie on top of each other, and a keyboard would reach the covered ones.
      screenLayout={({ children }) => <ShieldedScreen>{children}</ShieldedScreen>}
      tabBar={({ state, navigation, insets }) => (
        <AppTabBar
          routes={state.routes}
          focused={state.routes[state.index]?.name ?? ''}
          onOpen={(route) => navigation.navigate(route.name)}
          insets={insets}
        />
      )}
    >
      {tabs.map((name) => (
        <Tabs.Screen key={name} name={name} />
      ))}
    </Tabs>
  );
}
