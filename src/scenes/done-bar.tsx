import { View } from 'react-native';
import { ProgressBar } from '@/ui';
import { usePalette } from '@/ui/theme';

/** How many acts are done. The figures always stand beside it, so screen readers pass over it. */
export function DoneBar({ done, total, height }: { done: number; total: number; height: number }) {
  const { skills } = usePalette();
  return (
    <View aria-hidden>
      <ProgressBar value={total > 0 ? done / total : 0} height={height} color={skills.solid.fg} />
    </View>
  );
}
