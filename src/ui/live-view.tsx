import { View, type ViewProps } from 'react-native';
import { liveRegion } from '@/platform/accessibility/live-region';

/** A view whose changes a screen reader says: a verdict, a status. For a single text, give `Text` its `aria-live`. */
export function LiveView({ 'aria-live': live = 'polite', ...rest }: ViewProps) {
  return <View {...liveRegion(live)} {...rest} />;
}
