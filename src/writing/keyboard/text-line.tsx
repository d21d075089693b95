/*
 * Draws the line of typed text: the committed part, then the composing part underlined in the
 * primary colour, then a caret. It keeps no state, so the text is whatever the owner passes at
 * each render. The whole line gets one label, built from both parts.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

type TextLineProps = { committed: string; composing: string; placeholder?: string };

export function TextLine({ committed, composing, placeholder }: TextLineProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Joined once for two uses, the label and the test for the placeholder: 你 and hou give 你hou. The
  // placeholder shows only when both parts are empty.
  const text = committed + composing;
  return (
    <View
      {...readAsOne(t('typing.kb.composing', { text }))}
      style={[styles.line, { backgroundColor: colors.surface, borderColor: colors.primary }]}
    >
      {text === '' ? (
        <Text variant="small" tone="muted" style={styles.text}>
          {placeholder ?? t('typing.kb.placeholder')}
        </Text>
      ) : (
        <Text variant="h2" language={getTarget()} style={styles.text}>
          {committed}
          <Text variant="h2" weight="regular" tone="primary" style={styles.composing}>
            {composing}
          </Text>
        </Text>
      )}
      <View style={[styles.caret, { backgroundColor: colors.primary }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderWidth: 1.5,
    borderRadius: radii.lg,
  },
  text: { flexShrink: 1, minWidth: 0 },
  composing: { textDecorationLine: 'underline' },
  caret: { width: 2, height: 24 },
});
