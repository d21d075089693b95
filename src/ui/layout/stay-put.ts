import type { ViewStyle } from 'react-native';

/** For the browser: a finger that holds or drags the view neither scrolls the page nor selects text. */
export const stayPut = { touchAction: 'none', userSelect: 'none' } as ViewStyle;
