/*
 * Lists the options as cards and reports the id of the tapped one through `onPick`. The component
 * keeps no choice of its own: the parent acts on the id and sets `busy`, which disables and dims
 * all cards at once, so a second tap can't pick another option meanwhile. `onDark` swaps the text
 * tones and card colours and is handed on to the bullets.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { ExamImage } from '../kit/exam-image';

type Option = { id: string; text: string; image?: string; imageAlt?: string | null; bullets?: readonly string[] };

type ChoicePickerProps = {
  options: readonly Option[];
  onPick: (id: string) => void;
  busy?: boolean;
  onDark?: boolean;
};

/** The choice among writing tasks or speaking questions. A tap decides. */
export function ChoicePicker({ options, onPick, busy = false, onDark = false }: ChoicePickerProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const main = onDark ? 'onDark' : 'ink';
  const muted = onDark ? 'onDarkMuted' : 'muted';
  const card = onDark
    ? { borderColor: 'rgba(255,255,255,0.3)', backgroundColor: 'rgba(255,255,255,0.12)' }
    : { borderColor: colors.lineStrong, backgroundColor: colors.surface };

  // Each radio reports `selected: false`, since a pick isn't kept here to be shown.
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={t('exam.choice.title')} style={styles.list}>
      <Text variant="lead" tone={main}>
        {t('exam.choice.title')}
      </Text>
      <Text variant="small" tone={muted}>
        {t('exam.choice.hint', { count: options.length })}
      </Text>
      {options.map(({ id, text, image, imageAlt, bullets }, place) => {
        // `place` counts from 0, so the first card gets n = 1. The name is printed on the card and
        // also serves as the accessibility label when the option's text is empty, as with one that
        // has only an image.
        const name = t('exam.choice.option', { n: place + 1 });
        return (
          <Pressable
            key={id}
            accessibilityRole="radio"
            accessibilityLabel={text || name}
            accessibilityState={{ selected: false }}
            disabled={busy}
            onPress={() => onPick(id)}
            style={[styles.option, card, busy && styles.busy]}
          >
            <Text variant="overline" tone={muted}>
              {name}
            </Text>
            {image ? <ExamImage image={image} alt={imageAlt} /> : null}
            {text ? <Text tone={main}>{text}</Text> : null}
            <Bullets bullets={bullets} onDark={onDark} />
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * A missing list falls back to an empty one and renders nothing. The text itself is the key, so
 * the bullets of one option must differ from each other.
 */
export function Bullets({ bullets = [], onDark }: { bullets?: readonly string[]; onDark: boolean }) {
  return bullets.map((bullet) => (
    <Text key={bullet} variant="bodyS" tone={onDark ? 'onDarkSoft' : 'soft'}>
      {`•  ${bullet}`}
    </Text>
  ));
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  option: { gap: 8, padding: 14, borderWidth: 1, borderRadius: radii.xl },
  busy: { opacity: 0.6 },
});
