import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { I18nManager } from 'react-native';
import { APP_TABS, PATH_TABS, SideTabBar, TabBar, widthOfSideBar } from '@/ui';
import { reportSideBarWidth, useWindowClass } from '@/ui/layout/window-class';
import { replacementTab, type TabName } from '../navigation/home-routing';
import { usePathEnabled } from '../navigation/path-access';

type TabRoute = { name: string; key: string };

type AppTabBarProps = {
  routes: readonly TabRoute[];
  focused: string;
  onOpen: (route: TabRoute) => void;
  insets: { top: number; bottom: number; left: number; right: number };
};

/** The home tabs: one set with the learning path, another without, as a bar, a rail or a side bar. */
export function AppTabBar({ routes, focused, onOpen, insets }: AppTabBarProps) {
  const { t } = useTranslation();
  const windowClass = useWindowClass();
  const pathEnabled = usePathEnabled();
  const [isCollapsed, setCollapsed] = useState(false);
  const tabs = pathEnabled ? PATH_TABS : APP_TABS;
  const open = (tab: string) => {
    const route = routes.find(({ name }) => name === tab);
    if (route) onOpen(route);
  };

  // A link or a change of the path can lead to a tab that this set doesn't show. While the navigator is still starting
  // it may lose the change, so this asks again with every drawing until the tab is left.
  const isHidden = !tabs.some((tab) => tab.key === focused);
  useEffect(() => {
    if (isHidden) open(replacementTab(focused as TabName, pathEnabled) ?? tabs[0].key);
  });

  const items = tabs.map((tab) => ({ ...tab, label: t(`tabs.${tab.key}`) }));
  const variant = windowClass === 'medium' || isCollapsed ? 'rail' : 'sidebar';
  const start = I18nManager.isRTL ? insets.right : insets.left;
  const besideScreen = windowClass === 'compact' ? 0 : widthOfSideBar(variant, start);
  // A screen that opens over the tabs covers the bar too.
  useFocusEffect(
    useCallback(() => {
      reportSideBarWidth(besideScreen);
      return () => reportSideBarWidth(0);
    }, [besideScreen]),
  );

  if (windowClass === 'compact') {
    return <TabBar items={items} active={focused} onChange={open} bottomInset={Math.max(insets.bottom, 12)} />;
  }
  return (
    <SideTabBar
      items={items}
      active={focused}
      onChange={open}
      variant={variant}
      title={t('common.appName')}
      toggle={
        windowClass === 'expanded'
          ? {
              label: t(isCollapsed ? 'tabs.expandSidebar' : 'tabs.collapseSidebar'),
              onPress: () => setCollapsed(!isCollapsed),
            }
          : undefined
      }
      insets={{ top: insets.top, bottom: insets.bottom, start }}
    />
  );
}
