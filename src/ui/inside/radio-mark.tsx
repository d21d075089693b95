import { StyleSheet, View } from 'react-native';
import { usePalette } from '../theme';

type RadioMarkProps = { selected: boolean; size: number; idleColor: string };

/** The ring of an option, with a dot in it when the option is chosen. */
export function RadioMark({ selected, size, idleColor }: RadioMarkProps) {
  const { primary } = usePalette().colors;
  const circle = (diameter: number) => ({ width: diameter, height: diameter, borderRadius: diameter / 2 });
  return (
    <View style={[styles.ring, circle(size), { borderColor: selected ? primary : idleColor }]}>
      {selected && <View style={[circle(size / 2), { backgroundColor: primary }]} />}
    </View>
  );
}

const styles = StyleSheet.create({ ring: { borderWidth: 2, alignItems: 'center', justifyContent: 'center' } });
