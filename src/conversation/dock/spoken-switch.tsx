/*
 * Draws a pair of radio buttons for the target language and the learner's first one. The choice is
 * not kept here: a press reports the id through onChange, and the mark moves only when the parent
 * passes the new value back.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { Pressable } from '@/platform/pressable';
import type { SpokenLanguage } from '@/services/http/conversation/conversation.types';
import { capitalize } from '@/shell/languages/language-names';
import { Text } from '@/ui';
import { radii } from '@/ui/theme';
import { languageName } from '../names';
import { ON_DARK } from '../on-dark';

type SpokenSwitchProps = {
  value: SpokenLanguage;
  /** The code of the learner's first language. */
  l1: string;
  disabled: boolean;
  onChange: (value: SpokenLanguage) => void;
};

/** In which language the learner is going to say the next turn. */
export function SpokenSwitch({ value, l1, disabled, onChange }: SpokenSwitchProps) {
  const { t, i18n } = useTranslation();
  // The ids are the SpokenLanguage values handed to onChange; the names are only for display and
  // follow the app's language.
  const options = [
    { id: 'target', name: targetName(t) },
    { id: 'l1', name: languageName(t, l1) },
  ] as const;

  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={t('conversation.spoken.label')} style={styles.group}>
      {options.map(({ id, name }) => {
        // The selected style is chosen before the dimmed one, so a disabled switch fades only the
        // option that isn't selected and the current choice stays readable.
        const selected = id === value;
        return (
          <Pressable
            key={id}
            accessibilityRole="radio"
            accessibilityState={{ selected, checked: selected, disabled }}
            disabled={disabled}
            hitSlop={{ top: 4, bottom: 4 }}
            onPress={() => onChange(id)}
            style={[styles.option, selected ? styles.selected : disabled && styles.dimmed]}
          >
            <Text variant="caption" weight={selected ? 'bold' : 'medium'} tone={selected ? 'onDark' : 'onDarkMuted'}>
              {capitalize(name, i18n.language)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * An option is at least 36 high, and its hitSlop adds 4 above and 4 below, which makes a touch
 * area of 44.
 */
const styles = StyleSheet.create({
  group: {
    flexDirection: 'row',
    alignSelf: 'center',
    maxWidth: '100%',
    padding: 3,
    borderRadius: radii.pill,
    backgroundColor: ON_DARK.faintFill,
  },
  option: { flexShrink: 1, minHeight: 36, justifyContent: 'center', paddingHorizontal: 16, borderRadius: radii.pill },
  selected: { backgroundColor: ON_DARK.fill },
  dimmed: { opacity: 0.5 },
});
